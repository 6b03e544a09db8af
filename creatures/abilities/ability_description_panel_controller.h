// Shows the abilities of a creature: a tab for each, and below them what the chosen one does. One panel is for the
// abilities that the player uses, the other one for what the creature does or has of its own accord.
//
//   fields("_abilities", _abilities);             // a Ref<ActiveDescriptionPanelController>
//   _abilities->Init(creature, {.CanOpenMilestoneTrack = true});
//   _abilities->Refresh();                        // when the creature has changed
#pragma once
#include <functional>
#include <memory>

#include "creatures/abilities/ability_description_tab_controller.h"
#include "creatures/abilities/ability_model_provider.h"
#include "creatures/abilities/ability_tab_icon_controller.h"
#include "engine/interface/button.h"
#include "engine/interface/toggle_group.h"

namespace Zal {

struct AbilityPanelOptions {
  AbilityDisplay Display;
  // Below what the creature doesn't have yet, a button leads to its milestones.
  bool CanOpenMilestoneTrack = false;
};

// A creature on the field. While the player may look ahead, the ability that he chooses is previewed on the
// field (EventDelegate::OpponentAbilityPreviewEvent).
struct AbilityPanelUnit {
  int32_t UnitId = 0;
  // It is the only opponent, lives, and the player is choosing his action.
  std::function<bool()> CanPreview;
};

class AbilityDescriptionPanelController : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Init(const Ptr<Creature>& creature, const AbilityPanelOptions& options);
  // As the player has the species, or with its base values.
  void Init(const Ptr<CreatureStaticData>& species, const AbilityPanelOptions& options);
  void Init(std::shared_ptr<const AbilityModelProvider> provider, const AbilityPanelUnit& unit);
  void Init(std::vector<Ptr<AbilityModel>> abilityModels);

  // Takes over the player's creature as it is now. The chosen tab stays.
  void Refresh();
  void RefreshAbilityDescriptions();
  void Reset();

  const std::vector<Ptr<AbilityModel>>& Abilities() const { return _abilities; }

 protected:
  virtual std::vector<Ptr<AbilityModel>> GetAbilities(const AbilityModelProvider& provider) const = 0;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void Begin(std::shared_ptr<const AbilityModelProvider> provider);
  void ShowAbilities();
  void OnToggled(size_t tab, bool isOn);
  void UpdateView();
  void UpdateState();
  void OnInfoButtonClicked();
  void OnTrackButtonClicked();
  void OpenPreview();
  void ClosePreview();

  Engine::Ref<Engine::ToggleGroup> _group;
  std::vector<Engine::Ref<AbilityTabIconController>> _tabs;
  Engine::Ref<Engine::Text> _abilityTitle;
  Engine::Ref<Engine::Button> _infoButton;
  Engine::Ref<AbilityDescriptionTabController> _description;
  Engine::Ref<Engine::Button> _upgradeButton;

  AbilityPanelOptions _options;
  Ptr<Creature> _creature;  // none for a species, a fighter, or bare abilities
  std::shared_ptr<const AbilityModelProvider> _provider;
  std::vector<Ptr<AbilityModel>> _abilities;
  size_t _current = 0;
  LockedDetails _lockedDetails;
  AbilityPanelUnit _unit;
  bool _isPreviewOpen = false;
};

class ActiveDescriptionPanelController : public AbilityDescriptionPanelController {
  std::vector<Ptr<AbilityModel>> GetAbilities(const AbilityModelProvider& provider) const override {
    return provider.GetActiveAbilities();
  }
};

class PassiveDescriptionPanelController : public AbilityDescriptionPanelController {
  std::vector<Ptr<AbilityModel>> GetAbilities(const AbilityModelProvider& provider) const override {
    return provider.GetPassiveAbilities();
  }
};

}  // namespace Zal
