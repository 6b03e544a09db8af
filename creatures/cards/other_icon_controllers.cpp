#include "creatures/cards/other_icon_controllers.h"

#include <algorithm>

#include "creatures/cards/creature_ways.h"
#include "creatures/cards/fusion_icon_states.h"
#include "creatures/cards/icon_states.h"
#include "data/records/creatures/creature_static_data.h"
#include "session/player/player_save.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/popups/announcements/popup_omega_rarity_flooring.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using Engine::Ptr;

void ExplainMilestoneFlooring(int32_t milestoneCreatureLevelMax,
                              const std::vector<Ptr<Creature>>& creatures) {
  const bool isAnyLowered = std::ranges::any_of(creatures, [&](const Ptr<Creature>& creature) {
    return creature->Data->IsOmega() &&
           creature->GetFlooredMilestoneLevel(milestoneCreatureLevelMax) < creature->MilestoneLevel;
  });
  PopupManager& popups = PopupManager::Instance();
  if (!isAnyLowered || !PopupOmegaRarityFlooring::ShowOmegaRarityFlooring()) return;
  if (!popups.IsPopupOpen(PopupOmegaRarityFlooring::POPUP_ID))
    popups.Show(PopupOmegaRarityFlooring::POPUP_ID);
}

// --- On the map

void FlyByIconController::ArrangeTemplate() { UseStates<FlyByIconState>(); }

void FlyByIconController::Initialize(const Species& data, const Bag& parameters) {
  const Bag bag = parameters ? parameters : Engine::New<Parameters>();
  bag->addParam(IconStateBase::SKIN, std::string());
  _card->TapAndHold->Setup([this] { ShowToolTip(); }, [this] { ShowToolTip(); });
  BaseIconController::Initialize(data, bag);
  UpdateIconState();
}

void FlyByIconController::ShowToolTip() {
  if (StaticData) CreatureWays::ShowTooltip(StaticData);
}

int32_t FlyByIconController::GetSortingPriority() const {
  return _currentState ? _currentState->GetSortingPriority() : IconStateBase::Count;
}

// --- In a profile

void PlayerProfileIconController::ArrangeTemplate() { UseStates<ProfileIconState>(); }

void PlayerProfileIconController::Initialize(const Species& data, const Bag& parameters) {
  BaseIconController::Initialize(data, parameters);
  _creature = nullptr;
  _card->TapAndHold->Setup([this] { ShowToolTip(); }, [this] { ShowToolTip(); });
  UpdateIconState();
}

void PlayerProfileIconController::Initialize(const Ptr<Creature>& creature, const Bag& parameters) {
  const auto bag = Engine::New<Parameters>(parameters);
  bag->setParam(IconStateBase::LEVEL, creature->Level);
  bag->setParam(IconStateBase::SKIN, creature->SkinId);
  Initialize(creature->Data, bag);
  _creature = creature;
}

void PlayerProfileIconController::ShowToolTip() {
  if (_creature) {
    CreatureWays::ShowTooltip(_creature);
  } else if (StaticData) {
    CreatureWays::ShowTooltip(StaticData);
  }
}

// --- In a fusion

void CreateIconController::Describe(Engine::Fields& fields) {
  BaseIconController::Describe(fields);
  fields("vfxSequence", _vfxSequence, Engine::OnSameObject{});
}

void CreateIconController::ArrangeTemplate() {
  UseStates<CreateReadyIconState, LvlLockedIconState, DiscoveredIconState, UndiscoveredIconState>();
}

void CreateIconController::Initialize(const Species& data, const Bag& parameters) {
  BaseIconController::Initialize(data, parameters);
  if (parameters) {
    _recipe = parameters->getParam(IconStateBase::RECIPE);
    _vfxSequence->Initialize(data, _recipe);
    UpdateIconState();
    SetCallback([this] {
      if (IsOwned()) OpenCharacterSheet();
    });
  }
  const auto tap = [this] {
    if (!IsOwned()) ShowToolTip();
  };
  _card->TapAndHold->Setup(tap, [this] { ShowToolTip(); });
}

bool CreateIconController::IsOwned() const { return PlayerSave::Instance().IsCreatureOwned(*StaticData); }

void CreateIconController::OpenCharacterSheet() {
  if (TooltipManager::IsTooltipShown()) return;
  const auto open = [this] {
    CreatureWays::OpenSheetFrom(_recipe ? _recipe->Result.GetNoWarning() : nullptr, StaticData);
  };
  if (!UnfinishedWork::AsksFirst({this, open})) open();
}

void CreateIconController::ShowToolTip() {
  if (StaticData) CreatureWays::ShowTooltip(StaticData);
}

}  // namespace Zal
