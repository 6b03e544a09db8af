/*
 * Turns a request for a battle into a MatchSetup, which says who sits where, with which creatures
 * and by which rules. AgainstComputer begins with two seats and passes the setup to one Add
 * function, chosen by mode, which checks what that mode demands and fills it in. AgainstCompanion
 * and BetweenPlayers take the second side from another account instead. The steps share the setup
 * and depend on their order: seats stand for whole sides until TakeSeats splits them, so that
 * comes last. Whatever may not be fought ends in a thrown Refused.
 */
#include "backend/opponents/opponents.h"

#include <algorithm>

#include "backend/battle/raid.h"
#include "backend/battle/wounds.h"
#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/isles/isles.h"
#include "backend/opponents/allowed_team.h"
#include "backend/opponents/computer_team.h"
#include "backend/opponents/developers_battle.h"
#include "backend/player/campaign.h"
#include "backend/player/challenges.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/status.h"
#include "backend/player/teams.h"
#include "backend/tournaments/tournaments.h"
#include "backend/tours/tours.h"
#include "battle/model/game_mode_settings.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/isles/isle_battle.h"
#include "creatures/stats/opponent.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/tournament_matchmaking_list.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/brawl_event.h"
#include "data/records/map/campaign_data.h"
#include "data/records/settings/game_mode_static_data.h"
#include "engine/core/contains.h"
#include "session/player/creature_deck_factory.h"

namespace Backend {

using namespace Zal;

namespace {

// As the battle's record says.
void ApplyRules(Account& player, MatchSetup& setup, const CreateMatch_Request& request,
                const IPveBattleData& battle) {
  setup.Seats[0].Deck = AllowedTeam(player, request, battle);
  SetOpponent(setup, battle);
}

void AddMission(Account& player, MatchSetup& setup, const CreateMatch_Request& request) {
  // Options is used without a check here and in the other functions for a mode with a subject:
  // AgainstComputer calls them only if the request has options.
  setup.Subject->CampaignMissionId = request.Options->Get<std::string>("cmid");
  const auto mission = DataLink<CampaignMissionData>(setup.Subject->CampaignMissionId).GetNoWarning();
  const auto battle = mission ? mission->BattleData.GetNoWarning() : nullptr;
  // Developers fight any of them.
  const bool isOpen =
      player.World.IsForDevelopers ||
      player.Get<Campaign>().IsOpen(setup.Subject->CampaignMissionId, MissionsOfTutorial(player));
  // A tutorial battle also needs its tutorial data. A mission that doesn't exist and one that
  // isn't open yet are refused alike.
  if (!battle || !isOpen || (setup.Mode == GameMode::Battle_Tuto && !battle->GetTutoBattleData()))
    throw Refused(CommandResults::INVALID_CAMPAIGN_PROGRESSION);
  ApplyRules(player, setup, request, *battle);
}

void AddChallenge(Account& player, MatchSetup& setup, const CreateMatch_Request& request) {
  const auto id = request.Options->Get<std::string>("eid");
  setup.Subject->PveEventId = id;
  // Here "eid" names the event, and the player's progress in it names the tower's record. In a
  // developer's battle the same key is read as the id of the record itself.
  setup.Subject->PVEChallengeId = ProgressOf(player, id).ChallengeDataGuid;
  setup.MapObjectId = request.Options->Get<int64_t>("tid");
  ApplyRules(player, setup, request, *NextBattleOf(player, id));
}

// Each creature has a seat of its own.
void TakeSeats(MatchSetup& setup) {
  // Seats of three and two creatures become five, each with the account and side it came from.
  // Nothing else of the old seat is carried over, and a seat with an empty deck disappears.
  std::vector<MatchSetup::Seat> seats;
  for (const MatchSetup::Seat& seat : setup.Seats) {
    for (const auto& creature : seat.Deck) seats.push_back({seat.Account, seat.Side, {creature}});
  }
  setup.Seats = std::move(seats);
}

// Together against a boss and his helpers, who count as a player each.
void MakeBossBattle(MatchSetup& setup) {
  TakeSeats(setup);
  setup.SwapsAllowed = 0;
  // The first computer seat keeps COMPUTER_OPPONENT and each further one gets an id lower by one,
  // so that no two of them share an account.
  for (int64_t helper = COMPUTER_OPPONENT; MatchSetup::Seat & seat : setup.Seats) {
    if (seat.IsComputer) seat.Account = helper--;
  }
}

void AddTour(Account& player, MatchSetup& setup, const CreateMatch_Request& request) {
  const auto id = request.Options->Get<std::string>("tteid");
  const auto node = NextTourNodeOf(player, id, request.Options->Get<int32_t>("tteni"));
  const TourSave& save = player.Get<Tours>().Save;
  const auto pool = PoolOf(player, *RunningTour(player.World));
  setup.Subject->PveEventId = id;
  setup.Subject->TourBattleNodeIndex = node->NodeIndex;
  // ApplyRules replaces the computer by the one in the battle's record. A tour wants the skill of
  // the player's arena, so that is kept aside and put back.
  const ComputerPlayer asInHisArena = setup.Computer;
  ApplyRules(player, setup, request, *TourBattles::MakeNext(*node, save));
  setup.Computer = asInHisArena;
  const auto isAllowed = [&](const auto& creature) {
    return Engine::Contains(pool, creature->CreatureDataId, &Creature::CreatureDataId);
  };
  // Goes by species alone: whoever fights must be among the creatures of the pool, and one
  // stranger refuses the whole team.
  if (!std::ranges::all_of(setup.Seats[0].Deck, isAllowed))
    throw Refused(CommandResults::INVALID_PVE_CREATURES);
  // Has to come before MakeBossBattle, after which Seats[0] holds only the first creature and the
  // others would miss their wounds.
  BringWounds(setup.Seats[0].Deck, save.MyCreatureHps);
  // The node decides whether this is a boss battle, not the mode that the client asked for.
  setup.Mode = TourBattles::IsBoss(*node) ? GameMode::TourRaid : GameMode::Tour;
  if (setup.Mode == GameMode::TourRaid) MakeBossBattle(setup);
}

void AddIsle(Account& player, MatchSetup& setup, const CreateMatch_Request& request) {
  MatchData& about = *setup.Subject;
  about.PveEventId = request.Options->Get<std::string>("ioteid");
  about.IsleGuid = request.Options->Get<std::string>("iguid");
  about.IotNodeGuid = request.Options->Get<std::string>("iotnguid");
  const OpenNode node = NodeToPayFor(player, about.PveEventId, about.IsleGuid, about.IotNodeGuid);
  // Other kinds of nodes have no battle, so asking to fight there is refused, as is a fight whose
  // record can't be found.
  const auto fight = node.Data.As<FightIsleNodeData>();
  const auto record = fight ? fight->BattleData.GetNoWarning() : nullptr;
  if (!record) throw Refused(CommandResults::INPUT_INVALID);
  // The record is wrapped with the node's level, and both the rules and the check of the team
  // below go through this wrapper rather than the bare record.
  const ScaledIsleBattle battle(*record, node.ScalingLevel);
  ApplyRules(player, setup, request, battle);
  for (const auto& creature : setup.Seats[0].Deck)
    if (!battle.Allows(creature->CreatureDataId)) throw Refused(CommandResults::INVALID_PVE_CREATURES);
  BringWounds(setup.Seats[0].Deck, node.Progress->DeadCreatureMap);
  const bool isBoss = bool(node.Data.As<BossIsleNodeData>());
  // An ordinary battle wants a creature in each of its places. Against a boss, the player may come
  // with fewer.
  if (!isBoss && !AreFilled(ChosenPlaces(request), battle.GetPlayerSlots().size()))
    throw Refused(CommandResults::INVALID_PVE_CREATURES);
  setup.Mode = isBoss ? GameMode::IOT_BOSS_BATTLE : GameMode::IOT_BATTLE;
  if (setup.Mode == GameMode::IOT_BOSS_BATTLE) MakeBossBattle(setup);
}

size_t SizeOfTeams(const GameModeStaticData& mode) {
  // A mode can make teams smaller than LARGEST_TEAM but not larger.
  return std::min(LARGEST_TEAM, static_cast<size_t>(mode.CreaturesInHand));
}

// A player's team may be larger than a battle's: chance says who fights.
std::vector<Ptr<Creature>> Deal(World& world, std::vector<Ptr<Creature>> team) {
  // Works on a copy, so the player's own list stays whole. Those who remain keep their order, and
  // a team that is small enough is returned as it came.
  while (team.size() > LARGEST_TEAM)
    team.erase(team.begin() + world.Random.Next(0, static_cast<int32_t>(team.size())));
  return team;
}

// None unless the player is in it, and it runs.
Ptr<ITournamentEvent> TournamentOf(Account& player, const CreateMatch_Request& request) {
  // Never refuses by itself. The arena goes on without a tournament, while a battle in tournament
  // mode is refused by the caller.
  const auto id = request.Options ? request.Options->Get<std::string>("teid") : "";
  const auto tournament = id.empty() ? nullptr : FindTournament(player.World, id);
  const bool isIn =
      tournament && tournament->IsRunning() && player.Get<Tournaments>().IsSubscribedToTournament(id);
  return isIn ? tournament : nullptr;
}

// The same for both sides, however small their teams are: who has nobody left has lost anyway.
void SetPoints(MatchSetup& setup, const ITournamentEvent* tournament) {
  // Sudden death beats the mode's own number. Otherwise setup.Mode is looked up, so it has to be
  // set before; a mode without a record gets the default of GameModeStaticData.
  const bool isSuddenDeath = tournament && tournament->GetSettings().IsSuddenDeath;
  const auto rules = DataManager::Instance().GetGameModeStaticData(setup.Mode);
  setup.PointsToWin = setup.PointsToLose = isSuddenDeath ? 1
                                           : rules       ? rules->PointsNeeded
                                                         : GameModeStaticData().PointsNeeded;
}

// The arena says how well the computer plays. Who has few trophies, and has lost several times in a row, meets a weak
// opponent.
void AddArenaOpponent(Account& player, MatchSetup& setup, const GameModeStaticData& mode, bool isElite) {
  constexpr size_t SMALL_TEAM = 2;
  const Status& status = player.Get<Status>();
  // Both must hold. Whoever has reached TrophiesToDisableEasyMode gets a full opponent however
  // often he has lost.
  const bool isEasy = status.DefeatsInRow >= mode.DefeatsInARowToTriggeredEasyMode &&
                      status.Trophies < mode.TrophiesToDisableEasyMode;
  setup.IsComputerEasy = isEasy;
  // Easy mode shifts the trophies by which the opponent is drawn and named, not those the player
  // has. With 30 trophies and a modifier of -50 he is treated as having 0, not -20.
  const int32_t trophies = std::max(status.Trophies + (isEasy ? mode.TrophyModifierEasyMode : 0), 0);
  // The player's deck must be in its seat by now, since DrawCreatures holds the opponents back
  // against it.
  setup.Seats[1].Deck = DrawCreatures(player.World, {trophies, setup.Seats[0].Deck, isElite}, mode,
                                      isEasy ? SMALL_TEAM : SizeOfTeams(mode));
  if (const auto arena = DataManager::Instance().GetArenaDataByTrophies(trophies))
    setup.Computer.Name = arena->AI;
}

// As clever as the player's arena has them.
ComputerPlayer OpponentOf(Account& player) {
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(player.Get<Status>().Trophies);
  return arena ? ComputerPlayer{arena->AI} : ComputerPlayer();
}

// Tournaments have brackets instead, by what the player has reached in them.
ComputerPlayer OpponentOf(Account& player, const ITournamentEvent& tournament) {
  const auto data = tournament.GetTournamentData();
  const auto brackets = data ? data->GetMatchmakingRules() : nullptr;
  const auto* const progress = player.Get<Tournaments>().Find(tournament.TrackingId);
  // Who has no progress yet counts as having a score of 0. Without brackets, or without one for
  // his score, his arena decides as elsewhere.
  const auto bracket = brackets ? brackets->GetBracket(progress ? progress->MatchmakingScore : 0) : nullptr;
  return bracket ? ComputerPlayer{bracket->Ai} : OpponentOf(player);
}

// The opponents keep to the same rules.
void AddTournament(Account& player, MatchSetup& setup, const CreateMatch_Request& request,
                   const GameModeStaticData& mode) {
  const auto tournament = TournamentOf(player, request);
  if (!tournament || !tournament->GetAi()) throw Refused(CommandResults::EVENT_NOT_ACTIVE);
  setup.Subject->TournamentEventId = tournament->TrackingId;
  setup.Computer = OpponentOf(player, *tournament);
  setup.Seats[0].Deck = Deal(player.World, TournamentTeamOf(player, *tournament));
  // Team stays empty, so the opponents aren't held back against the player's creatures.
  Opposition opposition{.Trophies = player.Get<Status>().Trophies};
  if (const auto data = tournament->GetTournamentData()) opposition.Generator = data->GetTeamGenerator();
  // Everyone who fits is drawn, because the tournament's rules are applied only afterwards.
  // Drawing just a team's worth could leave too few who may take part.
  const auto everybody = DrawCreatures(player.World, opposition, mode, SIZE_MAX);
  auto& opponents = setup.Seats[1].Deck = CreatureDeckFactory::ChooseTeam(everybody, RulesOf(*tournament));
  // Only ever shortens: if the rules leave fewer creatures, the computer comes with those. Cutting
  // before LevelOut means that only those who fight are passed to it.
  opponents.resize(std::min(opponents.size(), SizeOfTeams(mode)));
  LevelOut(*tournament, opponents);
  SetPoints(setup, tournament.Get());
}

// For battles among friends, players may have a team of its own.
std::vector<Ptr<Creature>> FriendlyTeamOf(Account& player) {
  // The deck is built only for its context and sub id, by which the player's stored one is found.
  const CreatureDeck key(CreatureDeckContextId::FRIENDLYBATTLE,
                         std::string(CreatureDeck::DEFAULT_DECK_SUBID));
  return MainTeamOf(player, player.Get<Decks>().Find(key.DeckContext, key.DeckSubId));
}

// Refuses a brawl that doesn't run.
Ptr<BrawlEvent> BrawlOf(World& world, const CreateMatch_Request& request) {
  const auto id = request.Options ? request.Options->Get<std::string>("beid") : "";
  const auto brawl = id.empty() ? nullptr : FindRunningEvent<BrawlEvent>(world, id);
  if (!brawl || !brawl->IsValid()) throw Refused(CommandResults::EVENT_NOT_ACTIVE);
  return brawl;
}

std::vector<Ptr<Creature>> BrawlTeamOf(Account& player, const BrawlEvent& brawl) {
  const CreatureDeck key(CreatureDeckContextId::BRAWL, brawl.TrackingId);
  const auto team = MainTeamOf(player, player.Get<Decks>().Find(key.DeckContext, key.DeckSubId));
  const auto rules = brawl.GetCreatureRules();
  // The whole team is checked before chance picks from it, so one forbidden creature refuses the
  // brawl even if it wouldn't have been dealt.
  const bool isAllowed = !rules || rules->GetInvalidCreatures(team).empty();
  // Unlike in the arena, a small team is refused. Deal therefore returns exactly LARGEST_TEAM
  // creatures.
  if (!isAllowed || team.size() < LARGEST_TEAM) throw Refused(CommandResults::INVALID_CREATURE);
  return Deal(player.World, team);
}

void AddBrawl(Account& player, MatchSetup& setup, const CreateMatch_Request& request,
              const GameModeStaticData& mode) {
  const auto brawl = BrawlOf(player.World, request);
  setup.Seats[0].Deck = BrawlTeamOf(player, *brawl);
  setup.Seats[1].Deck = DrawCreatures(player.World, {player.Get<Status>().Trophies, setup.Seats[0].Deck},
                                      mode, SizeOfTeams(mode));
  // Follows the draw, which needs the player's creatures together in Seats[0].
  MakeBrawl(setup, *brawl);
}

// Among the best of a season.
bool IsInEliteArena(Account& player, const ITournamentEvent& season) {
  const auto* const own = player.Get<Tournaments>().Find(season.TrackingId);
  // The rank is asked for only if the player has progress in a season that has a leaderboard for
  // the elite arena; otherwise the chain ends before RankOf.
  return own && season.GetType() == TournamentType::Seasonal && season.EliteArenaWinLossLeaderboardId != 0 &&
         DataManager::Instance().MeetsEliteArenaRequirements(own->Score, RankOf(player, season));
}

void AddArena(Account& player, MatchSetup& setup, const CreateMatch_Request& request,
              const GameModeStaticData& mode) {
  const auto season = TournamentOf(player, request);
  // The season is optional: without one the battle is an ordinary one of the arena, with the
  // mode's points and no elite opponents.
  if (season) setup.Subject->TournamentEventId = season->TrackingId;
  setup.Seats[0].Deck = Deal(player.World, MainTeamOf(player));
  AddArenaOpponent(player, setup, mode, season && IsInEliteArena(player, *season));
  SetPoints(setup, season.Get());
}

// Without a lobby a developer fights alone, on any day.
MatchSetup RaidOf(Account& player, const CreateMatch_Request& request) {
  const auto raid = request.Options->Get<std::string>("rdid");
  if (!player.World.IsForDevelopers || !IsRaidOpenTo(player, raid))
    throw Refused(CommandResults::EVENT_NOT_ACTIVE);
  // Only the first creature of his main team goes into the raid.
  return PrepareRaid(raid, player.Id, {{player.Id, MainTeamOf(player).front()}});
}

}  // namespace

// Touches only the computer's side and the battle's rules, so the player's deck can be filled
// before or after. Seats must still be one for each side.
void SetOpponent(MatchSetup& setup, const IPveBattleData& battle) {
  setup.Computer = {battle.GetAiName(), battle.GetSwapAllowed()};
  // One flag governs both sides: where swaps aren't allowed, the computer is told so and the
  // player has none, whatever count the record holds.
  setup.SwapsAllowed = battle.GetSwapAllowed() ? battle.GetNumSwapCount() : 0;
  setup.PointsToWin = battle.GetBattleWinCount();
  setup.PointsToLose = battle.GetBattleLoseCount();
  // A developer's battle arrives with an arena team already drawn here, which would otherwise
  // fight beside the record's creatures.
  setup.Seats[1].Deck.clear();
  for (const auto& entry : battle.GetTeam())
    if (const auto creature = MakeOpponent(entry)) setup.Seats[1].Deck.push_back(creature);
}

// The client has told the player of his rows' gifts, so they are the event's.
void MakeBrawl(MatchSetup& setup, const BrawlEvent& brawl) {
  // Call it when the mode is set and both decks are complete. The points are looked up by
  // setup.Mode, and decks can't be filled by side once the seats are split.
  setup.Subject->BrawlEventId = brawl.TrackingId;
  SetPoints(setup, nullptr);
  TakeSeats(setup);
  const auto& perks = brawl.BrawlData->BrawlPosPassives;
  setup.Perks.assign(perks.begin(), perks.end());
}

// Clients write brawls otherwise than they read them.
GameMode ModeOf(std::string_view name) {
  return GameModeSettings::GameModeFromString(name == GameModeToString(GameMode::Brawl) ? "brawl" : name);
}

MatchSetup AgainstComputer(Account& player, const CreateMatch_Request& request) {
  // Outside a world for developers the flag is ignored, and the request is treated like any other.
  if (request.IsUsingCheatDeck.value_or(false) && player.World.IsForDevelopers)
    return ChosenByDeveloper(player, request);
  MatchSetup setup;
  setup.Mode = ModeOf(request.GameMode);
  setup.Seats = {{player.Id, 0, {}}, {COMPUTER_OPPONENT, 1, {}}};
  // A starting value: missions, towers and isles replace it by the record's computer, tournaments
  // by that of a bracket, and the arena may rename it.
  setup.Computer = OpponentOf(player);
  setup.IsComputerWanted = request.IsAgainstComputer.value_or(false);
  const auto rules = DataManager::Instance().GetGameModeStaticData(setup.Mode);
  // A mode that needs a subject but has no options matches none of the branches and ends in the
  // refusal at the bottom. So does an arena, brawl or tournament whose mode has no record.
  const bool isAbout = bool(request.Options);
  // PrepareRaid makes a setup of its own, so the one begun here is dropped.
  if (setup.Mode == GameMode::Raid && isAbout) return RaidOf(player, request);
  if ((setup.Mode == GameMode::Campaign || setup.Mode == GameMode::Battle_Tuto) && isAbout) {
    AddMission(player, setup, request);
  } else if (setup.Mode == GameMode::PvEChallenge && isAbout) {
    AddChallenge(player, setup, request);
  } else if ((setup.Mode == GameMode::Tour || setup.Mode == GameMode::TourRaid) && isAbout) {
    // Both tour modes lead here, since AddTour sets the final mode by the node. The two isle modes
    // work the same way.
    AddTour(player, setup, request);
  } else if ((setup.Mode == GameMode::IOT_BATTLE || setup.Mode == GameMode::IOT_BOSS_BATTLE) && isAbout) {
    AddIsle(player, setup, request);
  } else if (setup.Mode == GameMode::Tournament && rules) {
    AddTournament(player, setup, request, *rules);
  } else if (setup.Mode == GameMode::Brawl && rules) {
    AddBrawl(player, setup, request, *rules);
  } else if ((setup.Mode == GameMode::Pvp_Legacy || setup.Mode == GameMode::Seasonal) && rules) {
    AddArena(player, setup, request, *rules);
  } else {
    throw Refused(CommandResults::INVALID);
  }
  return setup;
}

MatchSetup AgainstCompanion(Account& player, Account& companion, const CreateMatch_Request& request) {
  MatchSetup setup;
  setup.Mode = ModeOf(request.GameMode);
  // Dealt before the levels are summed, so only the creatures that really fight count towards the
  // average.
  const auto team = Deal(player.World, FriendlyTeamOf(player));
  int32_t levels = 0;
  for (const auto& creature : team) levels += creature->Level;
  std::vector<Ptr<Creature>> opponents;
  for (const auto& creature : Deal(player.World, MainTeamOf(companion))) {
    const auto species = DataManager::Instance().GetCreatureData(creature->CreatureDataId);
    // The average level of the player's team, rounded down, but at least the species' base level:
    // levels 5, 6 and 6 give 5, and a species that begins at 7 comes with 7. The inner max avoids
    // a division by zero for an empty team.
    const int32_t level =
        std::max(levels / std::max(static_cast<int32_t>(team.size()), 1), species->Rarity()->BaseLevel);
    // Of the companion's creatures only the species is used. Fresh ones are made with the
    // computer's stats, so his levels don't matter.
    opponents.push_back(NewOpponent(creature->CreatureDataId, level));
  }
  setup.Seats = {{player.Id, 0, team}, {companion.Id, 1, opponents, true}};
  setup.Computer = OpponentOf(player);
  SetPoints(setup, nullptr);
  return setup;
}

MatchSetup BetweenPlayers(Account& one, Account& other, const CreateMatch_Request& request) {
  MatchSetup setup;
  setup.Mode = ModeOf(request.GameMode);
  const auto brawl = setup.Mode == GameMode::Brawl ? BrawlOf(one.World, request) : nullptr;
  // May be none in the other modes, which then go by the mode's points. Only tournament mode
  // insists on it.
  const auto tournament = TournamentOf(one, request);
  if (tournament) setup.Subject->TournamentEventId = tournament->TrackingId;
  const auto teamOf = [&](Account& player) {
    if (brawl) return BrawlTeamOf(player, *brawl);
    if (setup.Mode == GameMode::FriendlyChallenge) return Deal(player.World, FriendlyTeamOf(player));
    if (setup.Mode != GameMode::Tournament) return Deal(player.World, MainTeamOf(player));
    // The tournament was looked up for the first player; asking again with the player at hand
    // makes sure that the second one takes part too.
    if (!tournament || !TournamentOf(player, request)) throw Refused(CommandResults::EVENT_NOT_ACTIVE);
    return Deal(player.World, TournamentTeamOf(player, *tournament));
  };
  setup.Seats = {{one.Id, 0, teamOf(one)}, {other.Id, 1, teamOf(other)}};
  SetPoints(setup, tournament.Get());
  // Stays last: it sets the points anew without a tournament, and splits the two sides into a seat
  // for each creature.
  if (brawl) MakeBrawl(setup, *brawl);
  return setup;
}

}  // namespace Backend
