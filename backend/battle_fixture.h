// For tests of what battles against the computer bring.
#pragma once
#include "backend/battle/matches.h"
#include "backend/command_fixture.h"
#include "backend/framework/refused.h"
#include "backend/opponents/opponents.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_results.h"
#include "data/records/events/brawl_event.h"

namespace Backend {

inline Engine::Ptr<Zal::Creature> NewCreature(const std::string& species, int32_t level) {
  const auto creature = Engine::New<Zal::Creature>();
  creature->CreatureDataId = species;
  creature->Level = level;
  creature->Initialize();
  return creature;
}

// Fought by the computer on both sides, on the player's as well as it can without swaps.
struct ComputersBattle {
  ComputersBattle(const MatchSetup& setup, int32_t seed) : Field(setup.Mode, seed) {
    for (size_t seat = 0; seat < setup.Seats.size(); ++seat)
      for (const auto& creature : setup.Seats[seat].Deck)
        Field.Add(setup.Seats[seat].Account, int64_t(seat), setup.Seats[seat].Side, creature);
    Rules.PointsToWin = {setup.PointsToWin, setup.PointsToLose};
    const ComputerPlayer mine{Zal::AIName::Norman, false};
    while (Field.Turn < 50 && !Rules.Winner()) {
      std::vector<Fighter*> entering;
      for (int64_t seat = 0; seat < std::ssize(setup.Seats); ++seat) {
        if (!Field.OnSeat(seat) && !Field.InHand(seat).empty())
          entering.push_back(Field.InHand(seat).front());
      }
      Rules.Enter(entering);
      Rules.Begin();
      std::vector<Choice> choices;
      for (const Fighter* fighter : Field.OnBoard())
        choices.push_back((fighter->Side == 0 ? mine : setup.Computer).Choose(Field, *fighter));
      Rules.Play(choices);
      Rules.NextRounds();
    }
  }
  bool IsWon() const { return Rules.Winner() == 0; }

  Battlefield Field;
  Turn Rules{Field};
};

class BattleFixture : public CommandFixture {
 protected:
  using CommandFixture::CommandFixture;

  // What a request for a brawl names: the one that runs.
  Engine::Ptr<Zal::GameServerMap> RunningBrawl() {
    const auto options = Engine::New<Zal::GameServerMap>();
    Look([&](Account& player) {
      (*options)["beid"] = EventsNow<Zal::BrawlEvent>(player.World).at(0)->TrackingId;
    });
    return options;
  }

  // What comes of asking for a battle against the computer, and the match if there is one.
  std::string TryToFight(const std::string& mode, const Engine::Ptr<Zal::GameServerMap>& options,
                         MatchSetup* setup = nullptr) {
    Zal::CreateMatch_Request request;
    request.GameMode = mode;
    request.Options = options;
    std::string result = Zal::CommandResults::OK;
    Look([&](Account& player) {
      try {
        const MatchSetup made = AgainstComputer(player, request);
        if (setup) *setup = made;
      } catch (const Refused& refused) {
        result = refused.Code;
      }
    });
    return result;
  }

  // The player gives up, or the computer does. Answers what he is told of the end.
  Engine::Ptr<Zal::MatchUpdate_MatchEnded> Fight(const std::string& mode,
                                                 const Engine::Ptr<Zal::GameServerMap>& options, bool isWon) {
    Zal::CreateMatch_Request request;
    request.GameMode = mode;
    request.PlayerIds = {{Player->Player->Id}, {-30}};
    request.Options = options;
    const auto made = Ask(request);
    EXPECT_EQ(made.Result, Zal::CommandResults::OK);
    const auto match = MatchesOf(*World).Find(made.MatchLoopUUID);
    if (!match) return Engine::New<Zal::MatchUpdate_MatchEnded>();
    Zal::PlayerReady_Request ready;
    ready.LoopUUID = made.MatchLoopUUID;
    Ask(ready);
    if (DuringBattle) World->Act([&] { DuringBattle(*match); });
    World->Act([&] {
      match->Surrender(isWon ? 1 : 0);
      match->Decide(isWon ? 0 : 1);  // where DuringBattle has left nobody to give up
    });
    const auto found = Ask(Zal::MatchInProgress_Request());
    EXPECT_TRUE(found.RecoveryMatchEnd);
    return Zal::MatchUpdateFactory::ParseServerMap(found.MatchEndInfo).As<Zal::MatchUpdate_MatchEnded>();
  }

  std::function<void(Match&)> DuringBattle;  // before one of them gives up
};

}  // namespace Backend
