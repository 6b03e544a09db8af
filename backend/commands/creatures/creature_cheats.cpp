// By these, developers change their collection.
#include "commands/roster/creature_cheats.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/evolution.h"
#include "backend/player/release_dates.h"
#include "backend/player/resources.h"
#include "backend/player/sanctuaries.h"
#include "backend/rewards/payout.h"
#include "creatures/stats/aep_helper.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_prestige_config_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Which creatures there are

Ptr<CreatureStaticData> FindPlayable(const std::string& guid) {
  // Refuses both a guid without a record and a species that can't be played, so callers get a
  // record that isn't null.
  const auto species = DataLink<CreatureStaticData>(guid).GetNoWarning();
  if (!species || !species->IsPlayable()) throw Refused(CommandResults::INPUT_INVALID);
  return species;
}

void Unlock(Session& session, const DebugUnlockCreature_Request& request,
            DebugUnlockCreature_Response& answer) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  Creatures& creatures = player.Get<Creatures>();
  for (const std::string& guid : request.UnlockList) {
    const auto species = FindPlayable(guid);
    // An owned creature is passed over without a refusal, so a list may name one twice or name
    // some that the player has already. The answer holds only the new ones.
    if (creatures.Find(guid)) continue;
    creatures.Add(guid, species->Rarity()->BaseLevel);
    answer.Creatures.push_back(creatures.Find(guid));
    // Set and not appended: however many creatures join, the answer tells one deck. When none
    // joins, it stays as it was.
    if (const auto team = player.Get<Decks>().Join(guid)) answer.Decks = {team};
    player.Did(CreatureCreated{guid});
  }
  // A second pass, so that each creature of the list is owned before the first hybrid is looked
  // for. A bad guid ends the request in the loop above, before this pass begins.
  for (const Ptr<Creature>& creature : answer.Creatures) TellHybridsOf(session, creature->CreatureDataId);
}

void Discover(Session& session, const DebugDiscoverCreature_Request& request,
              DebugDiscoverCreature_Response& answer) {
  RequireDeveloper(session);
  Creatures& creatures = session.Player->Get<Creatures>();
  for (const std::string& guid : request.DiscoverList) {
    // Called for its refusal alone; the record isn't needed.
    FindPlayable(guid);
    // The deed is reported only when Discover gives a creature back, so a guid that brings nothing
    // new isn't counted.
    if (creatures.Discover(guid)) session.Player->Did(CreatureDiscovered{guid});
  }
  // Runs after the additions: a species that stands in both lists ends up undiscovered.
  std::erase_if(creatures.Discovered, [&](const Ptr<Creature>& creature) {
    return Engine::Contains(request.UndiscoverList, creature->CreatureDataId);
  });
  // The answer holds everything that is still discovered, not just what this request changed.
  for (const Ptr<Creature>& creature : creatures.Discovered)
    answer.DiscoverList.push_back(creatures.FindDiscovered(creature->CreatureDataId));
}

// Its boosts are the player's again.
void TakeBoosts(Account& player, const Creature& creature, std::vector<TypeAmount>& totals) {
  for (const auto type : AEPHelper::BOOSTED) {
    const int32_t resource = AEPHelper::GetAepResource(type);
    const int64_t points = creature.GetAepAmount(resource);
    // A boost without points is left out of the totals, so the client isn't told of resources that
    // didn't change.
    if (points < 1) continue;
    // The sum is added to the player's amount and read back in one step: total is what he has now,
    // not what this creature gave.
    const int64_t total = player.Get<Resources>().Amounts[resource] += points;
    // Each resource is told once, with its last total. If he has 100 points and two removed
    // creatures hold 10 and 25, the entry of 110 makes way for one of 135.
    std::erase_if(totals, [resource](const TypeAmount& told) { return told.ResourceType == resource; });
    totals.emplace_back();
    totals.back().ResourceType = resource;
    totals.back().ResourceAmount = total;
  }
}

// Those in sanctuaries stay: they would come back to nobody.
void Remove(Session& session, const DebugRemoveCreature_Request& request,
            DebugRemoveCreature_Response& answer) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  Creatures& creatures = player.Get<Creatures>();
  for (const std::string& guid : request.CreatureList) {
    // Skipped without a refusal of its own. If nothing else on the list can be removed, the check
    // after the loop refuses the request.
    if (player.Get<CreaturesAway>().Has(guid)) continue;
    if (const auto owned = creatures.Find(guid)) {
      // The points must be read from the creature and handed back before it leaves the collection,
      // as nothing else keeps them.
      TakeBoosts(player, *owned, answer.Resources);
      answer.Creatures.push_back(owned);
      std::erase(creatures.Owned, owned);
    } else if (const auto discovered = creatures.FindDiscovered(guid)) {
      answer.Discovered.push_back(discovered);
      std::erase(creatures.Discovered, discovered);
    }
  }
  // Refused only when nothing at all was removed. If at least one creature went, those that
  // weren't found are passed over, and the answer shows which did go.
  if (answer.Creatures.empty() && answer.Discovered.empty())
    throw Refused(CommandResults::CREATURE_NOT_OWNED);
  // Decks are looked through once, after all removals, so a deck that loses several creatures is
  // told once. Decks that lose none aren't told.
  for (const Ptr<CreatureDeck>& deck : player.Get<Decks>().All) {
    const auto isGone = [&](const std::string& guid) { return !creatures.Find(guid); };
    if (std::erase_if(deck->CreatureList, isGone) > 0) answer.Decks.push_back(deck);
  }
}

void SwitchReleaseDates(Session& session, const DebugBypassCreatureReleaseDate_Request& request,
                        DebugBypassCreatureReleaseDate_Response& answer) {
  RequireDeveloper(session);
  session.Player->Get<ReleaseDates>().AreSwitchedOff = request.BypassCreatureReleaseDate;
  answer.BypassCreatureReleaseDate = request.BypassCreatureReleaseDate;
}

// --- How far a creature is

Ptr<Creature> FindOwned(Session& session, const std::string& guid) {
  // The check for developers stands here for SetLevel, SetMilestone and SetPrestige, which don't
  // make it themselves. They must call this before they do anything else. A creature without Data
  // is refused too, so they may follow that pointer.
  RequireDeveloper(session);
  const Ptr<Creature> creature = session.Player->Get<Creatures>().Find(guid);
  if (!creature || !creature->Data) throw Refused(CommandResults::CREATURE_NOT_OWNED);
  return creature;
}

// Moves a level by an offset and keeps it within both ends, which may be equal but mustn't be
// swapped, since std::clamp needs them in order.
int32_t Moved(int32_t level, int64_t offset, int64_t lowest, int64_t highest) {
  // The offset comes from the request and may be huge, so it is cut to the width of the range
  // before the sum, which then can't overflow. From level 2 within -1 to 4, an offset of a
  // trillion becomes 5, the sum 7, and the result 4.
  const int64_t bounded = std::clamp(offset, lowest - highest, highest - lowest);
  return static_cast<int32_t>(std::clamp(level + bounded, lowest, highest));
}

void SetLevel(Session& session, const DebugSetCreatureLvl_Request& request,
              DebugSetCreatureLvl_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUID);
  // The evolution table has one row for each level, so its length is the highest level.
  const int64_t highest = std::ssize(creature->Data->Rarity()->LabEvolutionTable);
  if (request.CreatureLvl < creature->Level) {
    // The tokens of its levels may be spent: it gets them anew.
    creature->Attributes.Clear();
    // Level 0 lasts only until Raise below, which is asked for at least level 1. From 20, a wish
    // for -5 clears the creature and brings it back to 1.
    creature->UnassignedPoints = creature->Level = 0;
  }
  // Clamped in 64 bits and narrowed only then; the other way round, a very large wish could wrap
  // to a small or negative level.
  Creatures::Raise(*creature, static_cast<int32_t>(std::clamp<int64_t>(request.CreatureLvl, 1, highest)));
  answer.Creature = creature;
  TellHybridsOf(session, request.CreatureUID);
}

void SetMilestone(Session& session, const DebugSetMilestoneLevel_Request& request,
                  DebugSetMilestoneLevel_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUID);
  const auto track = creature->Data->Milestone.GetNoWarning();
  if (!track) throw Refused(CommandResults::INPUT_INVALID);
  // A milestone level is the index of the last milestone reached, so the highest is one less than
  // their number, and the lowest stands for none.
  creature->MilestoneLevel =
      Moved(creature->MilestoneLevel, request.MilestoneLevelOffset,
            CreatureMilestoneData::BASE_MILESTONE_LEVEL, std::ssize(track->Milestones) - 1);
  answer.CreatureUID = request.CreatureUID;
  answer.CurrentMilestoneLevel = creature->MilestoneLevel;
}

void SetPrestige(Session& session, const DebugSetPrestigeLevel_Request& request,
                 DebugSetPrestigeLevel_Response& answer) {
  const Ptr<Creature> creature = FindOwned(session, request.CreatureUID);
  const auto track = creature->Data->PrestigeConfig.GetNoWarning();
  if (!track) throw Refused(CommandResults::INPUT_INVALID);
  // Prestige levels count from 1, with 0 for none. So the highest is the number of entries itself,
  // not one less as with milestones.
  creature->CreaturePrestigeLevel = Moved(creature->CreaturePrestigeLevel, request.PrestigeLevelOffset, 0,
                                          std::ssize(track->GetCreaturePrestigeLevelDatas()));
  answer.CreatureUID = request.CreatureUID;
  answer.CurrentPrestigeLevel = creature->CreaturePrestigeLevel;
}

}  // namespace

// Hands over the function itself, to be called whenever someone asks, so the answer isn't fixed at
// the start of the server.
const Area RELEASE_DATE_ANSWERS([](Answers& answers) {
  answers.AreReleaseDatesSwitchedOff = &ReleaseDates::AreOffFor;
});

// None of these lines marks a command as one for developers: each handler refuses others itself,
// the last three through FindOwned.
const Area CREATURE_CHEATS([](CommandTable& commands) {
  commands.Add<DebugUnlockCreature_Request>(&Unlock);
  commands.Add<DebugDiscoverCreature_Request>(&Discover);
  commands.Add<DebugRemoveCreature_Request>(&Remove);
  commands.Add<DebugBypassCreatureReleaseDate_Request>(&SwitchReleaseDates);
  commands.Add<DebugSetCreatureLvl_Request>(&SetLevel);
  commands.Add<DebugSetMilestoneLevel_Request>(&SetMilestone);
  commands.Add<DebugSetPrestigeLevel_Request>(&SetPrestige);
});

}  // namespace Backend
