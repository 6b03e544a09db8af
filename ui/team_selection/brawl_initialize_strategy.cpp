#include "ui/team_selection/brawl_initialize_strategy.h"

#include <algorithm>

#include "core/params/callback.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "features/live_events/brawl_event_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/collection_trip.h"
#include "ui/team_selection/start_brawl.h"

namespace Zal {

namespace {

// What a row gives to those who stand in it.
std::string TextOf(const Ptr<IBrawlPosPassive>& perk) {
  const auto passive = perk ? perk->GetFirstPerkPassive() : nullptr;
  return passive ? "\n\n" + Localize(perk->GetPerkPositionLoc()) + ": " + Localize(passive->Name) + "\n" +
                       Localize(passive->Description)
                 : "";
}

}  // namespace

std::string BrawlInitializeStrategy::GetEventTitle() const {
  return Localize(_brawl->BrawlData ? _brawl->GetBrawlTitle() : "IDS_4V4_TEAMSELECT_TITLE");
}

std::string BrawlInitializeStrategy::GetEventDescription() const {
  return Localize(_brawl->BrawlData ? _brawl->GetBrawlDescription() : "IDS_4V4_TEAMSELECT_DESC");
}

int32_t BrawlInitializeStrategy::GetPlayerCount() const { return BrawlEventManager::BRAWL_TEAM_SIZE; }
bool BrawlInitializeStrategy::MayBegin(const TeamPlaces& team) const {
  return AreFilled(team, BrawlEventManager::BRAWL_TEAM_SIZE);
}

PveInitializeStrategy::Creatures BrawlInitializeStrategy::GetEligibleCreatures() const {
  Creatures creatures = PlayerSave::Instance().OwnedCreatures();
  std::ranges::copy(PlayerSave::Instance().SeenCreatures(), std::back_inserter(creatures));
  if (const auto rule = _brawl->GetCreatureRules())
    std::erase_if(creatures, [&rule](const auto& creature) { return !rule->IsCreatureValid(*creature); });
  return creatures;
}

PveInitializeStrategy::Creatures BrawlInitializeStrategy::GetUndiscoveredCreatures() const {
  const auto& rule = _brawl->CreaturesRule;
  if (!rule || rule->ListType != CreatureListType::Included) return {};
  Creatures unknown;
  for (const auto& link : rule->GetCreatureList()) {
    if (!link.GetNoWarning() || PlayerSave::Instance().GetCreature(link.Guid)) continue;
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = link.Guid;
    creature->Initialize();
    unknown.push_back(creature);
  }
  return unknown;
}

std::string BrawlInitializeStrategy::GetPlaceName(int32_t index) const {
  return BrawlEventManager::GetPositionLocForIndex(index);
}

void BrawlInitializeStrategy::OnInfoButtonClicked() const {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupInfo::TITLE_KEY, GetEventTitle());
  parameters->addParam(PopupInfo::MESSAGE_KEY, Localize("IDS_BRAWL_INFO") +
                                                   TextOf(_brawl->GetFrontRowPassive()) +
                                                   TextOf(_brawl->GetBackRowPassive()));
  PopupManager::Instance().Show(BRAWL_INFO_POPUP_ID, parameters);
}

bool BrawlInitializeStrategy::ShouldShowCta(const Creature& creature, int32_t /*requiredLevel*/) const {
  return IsTripWorthwhile(creature);
}

void BrawlInitializeStrategy::HandleCTACreateOrEvolveClick(const Creature& creature) const {
  OfferCollectionTrip(creature, Always([brawl = _brawl] { StartBrawl(brawl); }));
}

}  // namespace Zal
