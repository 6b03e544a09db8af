// Explains a challenge on the map: what is special about it, and how hard it is. Where it shows how long the
// challenge's event lasts, it closes with the event.
#pragma once
#include "data/records/battles/pve_challenge_data.h"
#include "engine/interface/image.h"
#include "engine/scene/template.h"
#include "ui/popups/popup.h"
#include "ui/widgets/timer.h"

namespace Zal {

// One line of it. Titles and texts are localisation keys.
class DescriptionItem : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  // The title may be empty. The icon shows when it is loaded.
  void Setup(const std::optional<AssetIdentifier>& icon, const std::string& title, const std::string& body);

 private:
  Ref<Engine::Image> _icon;
  Ref<Text> _title, _body;
};

class PopupChallengeDesciption : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupChallengeDesciption";

  // Says which parameters are missing, and opens nothing then.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);
  // What the difficulty is called; empty without one.
  static std::string TextOf(const Engine::Ptr<IPveDifficulty>& difficulty);
  static bool ValidateParameters(const Engine::Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowTime(const Parameters& parameters);
  void AddLine(const std::optional<AssetIdentifier>& icon, const std::string& title, const std::string& body);

  Ref<Text> _title;
  Ref<Timer> _eventTimer;
  Ref<Engine::SceneObject> _panel;
  Ref<Button> _closeButton;
  Engine::Template<DescriptionItem> _descriptionItemTemplate;
};

}  // namespace Zal
