/*
 * Composes a match from the request and the decks in the player's CheatDecks. ChosenByDeveloper
 * starts from an ordinary arena match and overwrites it step by step: the mode, the opponent of a
 * mission or tower, the computer's name, the decks, and at last a brawl's seats. The decks have to
 * follow SetOpponent, which refills the second side, and precede MakeBrawl, which splits the sides
 * into single seats. Raids take a way of their own through RaidOf.
 */
#include "backend/opponents/developers_battle.h"

#include <algorithm>

#include "backend/battle/raid.h"
#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/opponents/opponents.h"
#include "backend/player/cheat_decks.h"
#include "backend/player/teams.h"
#include "commands/battle/computer_accounts.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/brawl_event.h"
#include "data/records/map/campaign_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr size_t SEATS_OF_BRAWL = 4;  // of each side

// An empty deck means that nothing was chosen for this place, and callers then keep the creatures
// they have. Species without a record are left out. Each creature has the base level of its
// rarity, not the level of one the player owns.
std::vector<Ptr<Creature>> DeckOf(Account& player, size_t side, size_t place) {
  std::vector<Ptr<Creature>> deck;
  const std::vector<TeamDecks>& teams = player.Get<CheatDecks>().Teams;
  if (side >= teams.size() || place >= teams[side].Decks.size()) return deck;
  for (const std::string& species : teams[side].Decks[place]->CreatureList) {
    const auto record = DataLink<CreatureStaticData>(species).GetNoWarning();
    if (!record) continue;
    const auto creature = New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = record->Rarity()->BaseLevel;
    const auto skin = teams[side].CheatCreatureSkinMap.find(species);
    if (skin != teams[side].CheatCreatureSkinMap.end()) creature->SkinId = skin->second;
    creature->Initialize();
    deck.push_back(creature);
  }
  return deck;
}

std::string TextOf(const CreateMatch_Request& request, const char* key) {
  return request.Options ? request.Options->Get<std::string>(key) : "";
}

// Of a mission or a tower; none in other modes.
Ptr<IPveBattleData> BattleOf(MatchSetup& setup, const CreateMatch_Request& request) {
  if (setup.Mode == GameMode::Campaign || setup.Mode == GameMode::Battle_Tuto) {
    setup.Subject->CampaignMissionId = TextOf(request, "cmid");
    const auto mission = DataLink<CampaignMissionData>(setup.Subject->CampaignMissionId).GetNoWarning();
    const auto battle = mission ? mission->BattleData.GetNoWarning() : nullptr;
    if (!battle) throw Refused(CommandResults::INVALID);
    return battle;
  }
  if (setup.Mode != GameMode::PvEChallenge) return nullptr;
  // No tower of the map is won by it.
  setup.Subject->PVEChallengeId = TextOf(request, "eid");
  const auto challenge = DataLink<PVEChallengeData>(setup.Subject->PVEChallengeId).GetNoWarning();
  // Asks with 0 whatever the player has reached in the tower, so his progress doesn't matter here.
  const auto battle = challenge ? challenge->GetBattleAfter(0) : nullptr;
  if (!battle) throw Refused(CommandResults::INVALID);
  return battle;
}

// Only the first list of PlayerIds counts; without lists the player goes alone. Members other than
// him are played by the computer, though their account ids are kept.
MatchSetup RaidOf(Account& player, const CreateMatch_Request& request) {
  std::vector<RaidMember> members;
  for (const int64_t account :
       request.PlayerIds.empty() ? std::vector{player.Id} : request.PlayerIds.front()) {
    // Each round adds one member, so members.size() is the place of the current account: the third
    // reads Decks[2]. Only the first creature of a deck goes into the raid.
    auto deck = DeckOf(player, 0, members.size());
    if (deck.empty()) deck = MainTeamOf(player);
    const auto kind = account == player.Id ? RaidMember::Kind::Person : RaidMember::Kind::Computer;
    members.push_back({account, deck.front(), kind});
  }
  return PrepareRaid(TextOf(request, "rdid"), player.Id, members);
}

// Further players of a brawl bring their creatures into the team of the first one.
void TakeDecks(Account& player, MatchSetup& setup, const CreateMatch_Request& request) {
  const bool isBrawl = setup.Mode == GameMode::Brawl;
  for (size_t side = 0; side < setup.Seats.size(); ++side) {
    // A side that the request doesn't list still counts as one player, so that its first deck is
    // used.
    const size_t players = side < request.PlayerIds.size() ? request.PlayerIds[side].size() : 1;
    std::vector<Ptr<Creature>> team;
    for (size_t place = 0; place < (isBrawl ? players : 1); ++place)
      std::ranges::copy(DeckOf(player, side, place), std::back_inserter(team));
    if (isBrawl && team.size() > SEATS_OF_BRAWL) team.resize(SEATS_OF_BRAWL);
    // Without creatures of its own, the side keeps the deck that the arena or the battle's record
    // gave it.
    if (!team.empty()) setup.Seats[side].Deck = team;
  }
}

}  // namespace

MatchSetup ChosenByDeveloper(Account& player, const CreateMatch_Request& request) {
  const GameMode mode = ModeOf(request.GameMode);
  if (mode == GameMode::Raid) return RaidOf(player, request);
  // A fresh request without IsUsingCheatDeck. With the original one, AgainstComputer would call
  // ChosenByDeveloper again without end.
  CreateMatch_Request usual;
  usual.GameMode = GameModeToString(GameMode::Pvp_Legacy);
  MatchSetup setup = AgainstComputer(player, usual);
  setup.Mode = mode;
  if (const auto battle = BattleOf(setup, request)) SetOpponent(setup, *battle);
  if (request.PlayerIds.size() > 1 && !request.PlayerIds[1].empty())
    setup.Computer.Name = PersonaOf(request.PlayerIds[1].front()).value_or(setup.Computer.Name);
  TakeDecks(player, setup, request);
  // Comes last, because TakeDecks finds the sides by their index in Seats, and after MakeBrawl
  // each creature has a seat of its own.
  if (mode == GameMode::Brawl) {
    const auto brawl = FindRunningEvent<BrawlEvent>(player.World, TextOf(request, "beid"));
    if (!brawl || !brawl->IsValid()) throw Refused(CommandResults::EVENT_NOT_ACTIVE);
    MakeBrawl(setup, *brawl);
  }
  return setup;
}

}  // namespace Backend
