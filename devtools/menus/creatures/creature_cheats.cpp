#include "devtools/menus/creatures/creature_cheats.h"

#include "base/values/text.h"
#include "commands/framework/command_ids.h"
#include "commands/roster/creature_cheats.h"
#include "core/logging/log_wrapper.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "devtools/framework/cheat.h"
#include "events/cheat_events.h"
#include "events/collection_events.h"
#include "events/command_events.h"
#include "events/creature_sheet_events.h"
#include "events/debug_menu_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

PlayerSave& Save() { return PlayerSave::Instance(); }

// --- Which creatures there are

void TakeOver(const DebugUnlockCreature_Request&, const DebugUnlockCreature_Response& answer) {
  for (const auto& deck : answer.Decks) Save().UpdateDeck(deck);
  for (const auto& creature : answer.Creatures) Save().AddCreature(creature);
  ShowCreaturesAnew();
  EventDelegate::FireDebugCreatureUnlockedEvent();
}

// An empty answer leaves what the player knows, but for what he asked to forget.
void TakeOver(const DebugDiscoverCreature_Request& request, const DebugDiscoverCreature_Response& answer) {
  for (const std::string& species : request.UndiscoverList) {
    if (const auto creature = Save().GetDiscoveredCreature(species)) Save().RemoveDiscovered(*creature);
  }
  if (!answer.DiscoverList.empty()) Save().ResetDiscovered();
  for (const auto& creature : answer.DiscoverList) {
    Save().TryToDiscoverCreature(creature, true);
    const auto dna = creature->Data ? creature->Data->DnaResourceData.GetNoWarning() : nullptr;
    if (dna) creature->Dna = ResourceManager::Instance().GetCurrencyAmount(dna->TypeId);
  }
  ShowCreaturesAnew();
  EventDelegate::OnDebugDiscoverCreature(New<DebugDiscoverCreature_Response>(answer));
}

// PlayerSave hears the event, and forgets the owned ones.
void TakeOver(const DebugRemoveCreature_Request&, const DebugRemoveCreature_Response& answer) {
  for (const auto& creature : answer.Discovered) Save().RemoveDiscovered(*creature);
  if (!answer.Resources.empty()) ResourceManager::Instance().SetCurrencies(answer.Resources);
  for (const auto& deck : answer.Decks) Save().UpdateDeck(deck);
  EventDelegate::OnRemoveCreature(answer.Creatures);
  ShowCreaturesAnew();
}

// The server tells the date switch with those of all features.
void TakeOver(const DebugBypassCreatureReleaseDate_Request&,
              const DebugBypassCreatureReleaseDate_Response& answer) {
  EventDelegate::OnExecuteCommand(CommandIds::GET_KILL_SWITCH, New<Parameters>());
  EventDelegate::OnDebugBypassCreatureReleaseDate(answer.BypassCreatureReleaseDate);
}

// --- How far a creature is

void TakeOver(const DebugSetCreatureLvl_Request& request, const DebugSetCreatureLvl_Response& answer) {
  const auto owned = Save().GetOwnedCreature(request.CreatureUID);
  if (owned && answer.Creature) {
    owned->Level = answer.Creature->Level;
    owned->MilestoneLevel = answer.Creature->MilestoneLevel;
    owned->UnassignedPoints = answer.Creature->UnassignedPoints;
    owned->Attributes = answer.Creature->Attributes;
  }
  ShowCreaturesAnew();
  EventDelegate::OnDebugSetCreatureLvl(New<DebugSetCreatureLvl_Response>(answer));
}

void TakeOver(const DebugSetMilestoneLevel_Request&, const DebugSetMilestoneLevel_Response& answer) {
  if (const auto owned = Save().GetOwnedCreature(answer.CreatureUID))
    owned->MilestoneLevel = answer.CurrentMilestoneLevel;
  EventDelegate::FireMilestoneLevelPurchased(answer.CreatureUID, answer.CurrentMilestoneLevel);
  ShowCreaturesAnew();
}

void TakeOver(const DebugSetPrestigeLevel_Request&, const DebugSetPrestigeLevel_Response& answer) {
  if (const auto owned = Save().GetOwnedCreature(answer.CreatureUID))
    owned->CreaturePrestigeLevel = answer.CurrentPrestigeLevel;
  EventDelegate::FirePrestigeLevelPurchased(answer.CreatureUID, answer.CurrentPrestigeLevel);
  ShowCreaturesAnew();
}

// --- Its boosts

void TakeOver(const DebugRemoveAEPFromCreature_Request&, const DebugRemoveAEPFromCreature_Response& answer) {
  const int32_t resource = answer.AEPResourceTypeId;
  const auto creature = Save().GetOwnedCreature(answer.CreatureId);
  if (!creature || resource < 1 || answer.ResourceAmount < 1) return;
  creature->AddToAEP(resource, -answer.ResourceAmount);
  TypeAmount total;
  total.ResourceType = resource;
  total.ResourceAmount = ResourceManager::Instance().GetCurrencyAmount(resource) + answer.ResourceAmount;
  ResourceManager::Instance().SetCurrencies({total});
  LogWrapper::Log(Orvex::Format("Response from Removing AEPs: Creature Id: {0} AEP Type: {1} Amount: {2}",
                                answer.CreatureId, resource, answer.ResourceAmount));
  EventDelegate::FireDebugRemoveAEPFromCreature(creature);
  ShowCreaturesAnew();
}

void TakeOver(const DebugSetAEPTierLevel_Request&, const DebugSetAEPTierLevel_Response& answer) {
  const auto creature = Save().GetOwnedCreature(answer.CreatureId);
  if (!creature || answer.AEPResourceTypeId < 1) return;
  creature->SetAepPoints(answer.AEPResourceTypeId, answer.Amount);
  LogWrapper::Log(Orvex::Format("Response from Setting Tier AEPs: Creature Id: {0} AEP Type: {1} Amount: {2}",
                                answer.CreatureId, answer.AEPResourceTypeId, answer.Amount));
  EventDelegate::FireSetAEPTierLevel(creature);
  ShowCreaturesAnew();
}

template <class Request>
void Define(Engine::World& world) {
  using TakeOverAnswer = void (*)(const Request&, const typename Request::ResponseType&);
  DefineCheat<Request>(world, static_cast<TakeOverAnswer>(&TakeOver));
}

}  // namespace

void ShowCreaturesAnew() {
  EventDelegate::FireReloadRosterEvent();
  const auto species =
      CharacterSheetModel::IsValid() ? CharacterSheetModel::Instance().CreatureStaticData : nullptr;
  if (species) CharacterSheetModel::Instance().SetData(species);
  EventDelegate::OnDebugRefreshCharacterSheet();
}

void DefineCreatureCheats(Engine::World& world) {
  Define<DebugUnlockCreature_Request>(world);
  Define<DebugDiscoverCreature_Request>(world);
  Define<DebugRemoveCreature_Request>(world);
  Define<DebugBypassCreatureReleaseDate_Request>(world);
  Define<DebugSetCreatureLvl_Request>(world);
  Define<DebugSetMilestoneLevel_Request>(world);
  Define<DebugSetPrestigeLevel_Request>(world);
  Define<DebugRemoveAEPFromCreature_Request>(world);
  Define<DebugSetAEPTierLevel_Request>(world);
}

}  // namespace Zal
