// Draws the icon of an ability: one that is composed of several pictures, or a single one. Pictures are shown as
// soon as they are loaded.
#pragma once
#include "creatures/abilities/ability_icon_visual_component.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class AbilityIconApplier : public Engine::Component {
 public:
  static constexpr float SIDE = 120;
  // For templates: makes a part that holds such an icon a square of this size.
  static void TakeRoom(const Engine::Component& part, float side);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void SetupAbilityIconVisualComponents(const AbilityIconVisualComponent& component);
  void SetupAbilityIcon(const AssetIdentifier& icon);
  void Reset();

  // The creature doesn't have the ability yet, and can't get it at its level; or it can.
  void SetLocked() { ShowLock(true, false); }
  void SetUnlocked() { ShowLock(false, true); }
  void SetAvailable() { ShowLock(false, false); }

 private:
  using Picture = Engine::Ref<PreviewImageLoader>;

  static void Show(const Picture& picture, const ImageLink& sprite);
  void ShowLock(bool isLocked, bool isUnlocked);

  Picture _background;
  std::vector<Picture> _icons;  // by their rank
  Picture _shieldBreak;
  Engine::Ref<Engine::Image> _locked;
  Engine::Ref<Engine::Image> _unlocked;
};

}  // namespace Zal
