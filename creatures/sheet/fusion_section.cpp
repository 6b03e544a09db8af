#include "creatures/sheet/fusion_section.h"

#include "content/audio/audio_manager.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/icon_states.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_group.h"
#include "events/creature_upgrade_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

std::vector<Ptr<CreatureStaticData>> HybridsOf(const CreatureStaticData& ingredient) {
  std::vector<Ptr<CreatureStaticData>> hybrids;
  for (const Ptr<Recipe>& recipe : DataManager::Instance().GetRecipeFrom(ingredient)) {
    const Ptr<CreatureStaticData> hybrid = recipe->Result.GetNoWarning();
    if (hybrid && hybrid->IsPlayable()) hybrids.push_back(hybrid);
  }
  return hybrids;
}

bool IsKnownInFusions(const CreatureStaticData& species) {
  const PlayerSave& player = PlayerSave::Instance();
  return player.IsCreatureDiscovered(species) || player.IsHybridAvaliable(species);
}

// --- A card

void CharacterSheetFusionRedirection::ArrangeTemplate() {
  UseStates<OwnedIconState, DiscoveredIconState, UndiscoveredIconState>();
  _card->LevelText->FontSize = 28;  // a name fits
}

void CharacterSheetFusionRedirection::SetupData(const Ptr<CreatureStaticData>& hybrid,
                                                const Ptr<CreatureStaticData>& ingredient) {
  _previousCreatureData = ingredient;
  Initialize(hybrid);
  UpdateIconState();
  const auto showTooltip = [this] { CreatureWays::ShowTooltip(StaticData); };
  _card->TapAndHold->Setup([this] { OpenSheet(); }, showTooltip);
}

// The name stands in place of the DNA that other cards show.
void CharacterSheetFusionRedirection::UpdateIconState() {
  BaseIconController::UpdateIconState();
  const bool isKnown = IsKnownInFusions(*StaticData),
             isOwned = PlayerSave::Instance().IsCreatureOwned(*StaticData);
  if (isKnown) _card->ShowSpecies(*StaticData, isOwned ? CardLook::Owned : CardLook::NotOwned);
  _card->ShowLine(CreatureCard::Line::Level);
  _card->LevelText->SetText(Localize(isKnown ? StaticData->LocalizedKeyName : "IDS_UNKNOWN"));
}

void CharacterSheetFusionRedirection::OpenSheet() {
  if (!IsKnownInFusions(*StaticData)) return CreatureWays::ShowTooltip(StaticData);
  if (!RunningGame::Current().IsTutorialComplete() || TooltipManager::IsTooltipShown()) return;
  if (CharacterSheetModel::Instance().AskToLeaveConversion()) return;
  AudioManager::Instance().PlayGenericUiTapSound();
  CreatureWays::OpenSheetFrom(_previousCreatureData, StaticData);
}

// --- All of them

void CharacterSheetFusionSection::Describe(Fields& fields) {
  fields("_fusionTitle", _fusionTitle);
  fields("_fusionGrid", _fusionGrid);
}

void CharacterSheetFusionSection::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_fusionGrid, {236, 290}, {14, 20}, 4);
}

bool CharacterSheetFusionSection::Refresh(const CharacterSheetModel& sheet) {
  _fusionTitle->SetText(Localize("IDS_SHEET_HYBRIDS"));
  const auto hybrids = HybridsOf(*sheet.CreatureStaticData);
  _fusionIconList.Show(hybrids, [&sheet](CharacterSheetFusionRedirection& card, const auto& hybrid) {
    LeaveToGroup(card.Owner());
    card.SetupData(hybrid, sheet.CreatureStaticData);
  });
  EventDelegate::FireFusionSectionRefreshedEvent();
  return !hybrids.empty();
}

}  // namespace Zal
