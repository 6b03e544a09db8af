// The card of the collection. A tap opens all about the creature, a press that is held a short look at it. Of those that
// the player hasn't met, there is only that.
// Its corners tell what matters for the present order and filters.
#pragma once
#include "creatures/cards/base_icon_controller.h"
#include "creatures/cards/swap_icon_controller.h"

namespace Zal {

class CreatureIconRosterController : public BaseIconController, public ISortingRosterIcon {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  using BaseIconController::Initialize;
  void Initialize(const Species& data, const Bag& parameters) override;
  void UpdateIcon();

  // Where the player has the species, whatever is filtered.
  static RosterSection GetSectionForCreature(const CreatureStaticData& species);

  // The part of the collection to which the card belongs.
  RosterSection MySection = RosterSection::Invalid;
  bool IsInSanctuary = false;
  std::function<void()> OnTapped;
  Engine::Ref<SwapIconController> Swap() const { return _swapIconController; }

  void OpenCharacterSheet();
  void OpenCreatureToolTip();
  void EnableTapAndHold(bool isEnabled) { _card->TapAndHold->SetEnable(isEnabled); }

  // --- ISortingRosterIcon
  Engine::Ptr<CreatureStaticData> GetStaticData() const override { return StaticData; }
  Engine::Ptr<Creature> GetCreature() const override;
  int32_t GetSortingPriority() const override;
  Engine::SceneObject& GetSceneObject() const override { return Owner(); }

  // --- Where DNA is recycled
  // A tap asks how much of the creature's DNA shall go.
  void SetRecycle();
  void SetRecycleVisibility(bool isAvailable);

  // Before the card is kept for another creature.
  void OnPooled();

 private:
  void OnButtonTapped();
  void UpdateRosterSection();
  void SetSanctuaryIconActive(bool isActive) { _card->SanctuaryIcon->Owner().SetActive(isActive); }
  void UpdateClassIconVisible();
  void ToggleTimeActiveIcon();
  void UpdateDiscountBadgeVisible();

  Engine::Ref<SwapIconController> _swapIconController;
  float _greyOutAlpha = 0.4f;
};

}  // namespace Zal
