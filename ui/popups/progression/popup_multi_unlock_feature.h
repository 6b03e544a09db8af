// Announces up to three features that have opened, and goes by itself, or as soon as the player taps.
// MultiUnlockController (features/unlocks/) opens it.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "ui/popups/popup.h"

namespace Zal {

// The picture of a feature, and what it is called.
struct UnlockedFeature {
  Engine::Ptr<Engine::Sprite> Sprite;
  std::string TitleLoc;  // a localisation key
};

class UnlockedFeatureCard : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const UnlockedFeature& feature);

 private:
  Ref<Engine::Image> _icon;
  Ref<Text> _nameText;
};

class PopupMultiUnlockFeature : public Popup, public Engine::ClickHandler {
 public:
  static constexpr std::string_view POPUP_ID = "PopupUnlockMultiFeature";
  static constexpr const char* BLOCKER_ID = "PopupMultiUnlockFeature active";  // of the hidden bottom bar
  using Features = std::vector<UnlockedFeature>;
  static constexpr Key<std::string> TITLE = "title", DESCRIPTION = "description";  // localisation keys
  static constexpr Key<Features> SPRITES = "sprites";

  static void Open(const std::string& titleLoc, const Features& features, const std::string& descLoc);

  void Describe(Fields& fields) override;
  void OnPointerClick(const Engine::PointerEvent&) override { ClosePopup(); }

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnDisabled() override;

 private:
  Engine::Routine ShowAndGo();

  Ref<Text> _unlockTitle;
  std::vector<Ref<UnlockedFeatureCard>> _features;
  Ref<Text> _unlockDescription;
};

}  // namespace Zal
