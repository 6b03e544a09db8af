#include "backend/battle/effect_rules.h"
#include "backend/battle_fixture.h"
#include "backend/opponents/computer_team.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/status.h"
#include "base/json/json_value.h"
#include "base/support/guid.h"
#include "base/values/units_of_time.h"
#include "battle/model/game_mode_settings.h"
#include "commands/framework/command_ids.h"
#include "commands/session/reliable_direct_message.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/files/full_disk.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {
namespace {

using namespace Zal;

// Plays back what clients are told, and compares it with what the server has.
class Mirror {
 public:
  explicit Mirror(const Battlefield& field) : _field(field) {
    for (const auto& fighter : field.Fighters) _hp[fighter->Id] = fighter->Hp;
  }
  void Play(const Turn::Actions& actions) {
    for (const auto& action : actions) {
      if (const auto ability = action.As<PhaseAction_AbilityResult>()) Play(*ability->AbilityResult);
      if (const auto tick = action.As<PhaseAction_StatusEffectResult>())
        _hp[tick->Unit->UnitId] = tick->Unit->Hp;
      if (const auto rounds = action.As<PhaseAction_UpdateUnitRound>()) {
        for (const auto& unit : rounds->UnitsRound) _hp[unit->UnitId] = unit->Hp;
      }
    }
    for (const auto& fighter : _field.Fighters) {
      EXPECT_EQ(_hp[fighter->Id], fighter->Hp) << "unit " << fighter->Id << " in turn " << _field.Turn;
      EXPECT_GE(fighter->Hp, 0);
      EXPECT_LE(fighter->Hp, fighter->MaxHp());
    }
  }

 private:
  void Play(const AbilityResult& result) {
    for (const auto& behaviour : result.BehaviourResults) {
      for (const auto& outcome : behaviour->Results) {
        const auto hits = outcome.As<HitsResult>();
        if (!hits) continue;
        for (const auto& hit : hits->HitResults)
          _hp[hit->TargetedUnitId] += outcome->IsPositive() ? hit->Amount : -hit->Amount;
      }
    }
  }
  const Battlefield& _field;
  std::map<int32_t, int32_t> _hp;
};

class BattleTest : public CommandFixture {
 protected:
  BattleTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {
    Look([](Account& player) {
      player.Get<Decks>().Main()->CreatureList = {"mossback", "briarkin", "kilnclaw", "anvilmaw"};
    });
  }

  // The match for which the player asked, joined and ready.
  std::shared_ptr<Match> Begin(const std::string& mode) {
    CreateMatch_Request request;
    request.GameMode = mode;
    request.PlayerIds = {{Player->Player->Id}, {-30}};
    const auto made = Ask(request);
    EXPECT_EQ(made.Result, CommandResults::OK);
    JoinMatch_Request join;
    join.LoopUUID = made.MatchLoopUUID;
    EXPECT_TRUE(Ask(join).Match);
    PlayerReady_Request ready;
    ready.LoopUUID = made.MatchLoopUUID;
    EXPECT_EQ(Ask(ready).Result, CommandResults::OK);
    return MatchesOf(*World).Find(made.MatchLoopUUID);
  }
  MatchPhase PhaseOf(const Match& match) { return match.Describe()->Phase; }
  void WaitFor(const Match& match, MatchPhase phase) {
    for (int32_t second = 0; second < Orvex::SECONDS_PER_HOUR && PhaseOf(match) != phase; ++second)
      World->Clock.Advance(Orvex::TimeSpan::FromMilliseconds(1000));
    ASSERT_EQ(PhaseOf(match), phase);
  }
};

TEST_F(BattleTest, AbilitiesDoWhatThePlayersOwnDataSays) {
  Orvex::JsonValue::Object harmless;
  Look([&](Account&) {
    for (const auto& [guid, _] : GetTable<AbilityStaticData>())
      harmless[guid] = Orvex::JsonValue::Object{{"$type", "AbStDa"}};
  });
  World->Data.Options.emplace(Engine::Folder(Folder.PathOf("options")));
  World->Data.Options->Keep({0, Player->Player->Id, "DB_ABILITIES", Orvex::JsonValue(harmless).ToJson()});
  const auto match = Begin("pc2");
  for (int32_t turn = 0; turn < 3; ++turn) {
    WaitFor(*match, MatchPhase::ActionChoice);
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(60));
  }
  for (const auto& fighter : match->Field().Fighters) EXPECT_EQ(fighter->Hp, fighter->MaxHp());
}

TEST_F(BattleTest, ClientsFollowEveryBattleOfTheComputerAgainstItself) {
  constexpr int32_t MODES = 13;  // all but the undefined one
  Look([&](Account&) {
    std::vector<std::string> species;
    for (const auto& [guid, one] : GetTable<CreatureStaticData>()) {
      if (!one->RoundDataList.empty()) species.push_back(guid);
    }
    for (int32_t seed = 1; seed <= 8 * MODES; ++seed) {
      Battlefield field(static_cast<GameMode>(1 + seed % MODES), seed);
      SCOPED_TRACE(std::string(GameModeToString(field.Mode)) + " with the seed " + std::to_string(seed));
      const int64_t seats = field.HasTeams() ? 4 : 1;
      for (int64_t seat = 0; seat < 2 * seats; ++seat) {
        for (int32_t creature = 0; creature < (seats == 1 ? 4 : 1); ++creature)
          field.Add(seat, seat, static_cast<int32_t>(seat / seats),
                    NewCreature(field.AnyOf(species), 1 + seed % 30));
      }
      Turn turn(field);
      Mirror mirror(field);
      const ComputerPlayer computer{seed % 3 == 0 ? AIName::Little_Timmy : AIName::Norman};
      while (!field.IsBeaten(0) && !field.IsBeaten(1) && field.Turn < 400) {
        std::vector<Fighter*> entering;
        for (int64_t seat = 0; seat < 2 * seats; ++seat) {
          const auto hand = field.InHand(seat);
          if (!field.OnSeat(seat) && !hand.empty())
            entering.push_back(computer.ChooseReplacement(field, hand));
        }
        mirror.Play(turn.Enter(entering));
        mirror.Play(turn.Begin());
        mirror.Play(turn.OpenChoice());
        std::vector<Choice> choices;
        for (const Fighter* fighter : field.OnBoard()) choices.push_back(computer.Choose(field, *fighter));
        mirror.Play(turn.Play(choices));
        mirror.Play(turn.NextRounds());
      }
      EXPECT_LT(field.Turn, 400) << "seed " << seed << " never ends";
    }
  });
}

TEST_F(BattleTest, NoSpeciesBeatsAllOthers) {
  constexpr int32_t LEVEL = 26, DUELS = 10;
  Look([](Account&) {
    std::map<std::string, int32_t> victories;
    for (const auto& [guid, species] : GetTable<CreatureStaticData>()) {
      if (species->RoundDataList.size() == 1 && !species->DnaResourceData.Guid.empty()) victories[guid] = 0;
    }
    ASSERT_GT(victories.size(), 2);
    for (auto one = victories.begin(); one != victories.end(); ++one) {
      for (auto other = std::next(one); other != victories.end(); ++other) {
        MatchSetup setup{.Mode = GameMode::Pvp_Legacy, .PointsToWin = 1, .PointsToLose = 1};
        setup.Seats = {{1, 0, {NewOpponent(one->first, LEVEL)}}, {2, 1, {NewOpponent(other->first, LEVEL)}}};
        for (int32_t seed = 0; seed < DUELS; ++seed)
          ++(ComputersBattle(setup, seed).IsWon() ? one : other)->second;
      }
    }
    for (const auto& [species, count] : victories)
      EXPECT_LT(count, DUELS * (std::ssize(victories) - 1)) << species;
  });
}

TEST_F(BattleTest, APlayerWhoSaysNothingReachesTheEndAndIsTold) {
  const auto match = Begin("pc2");
  WaitFor(*match, MatchPhase::MatchEnd);
  MatchInProgress_Request request;
  const auto found = Ask(request);
  EXPECT_TRUE(found.RecoveryMatchEnd);
  MatchUpdate_MatchEnded end;
  Look([&end](Account& player) {
    OrvexNet::SfcSerializer::InitializeObject(end, player.Get<UnreadMatchEnd>().End);
  });
  EXPECT_TRUE(Orvex::Guid::Parse(end.UpiPvpMatchUuid));
  for (const auto& unit : end.MatchResultUnits) {
    EXPECT_GE(unit->LastAliveTurn, 1);
    EXPECT_LE(unit->LastAliveTurn, end.TurnCounter);
  }
  ASSERT_GT(end.MatchResultUnits.size(), 1u);
  EXPECT_GT(end.MatchResultUnits[1]->UnitPositionIndexBattleEnd, 0) << "not all have the first place";
  EXPECT_EQ(Ask(ReadMatchEnd_Request()).Result, CommandResults::OK);
  EXPECT_EQ(Ask(request).Result, CommandResults::NO_MATCH_IN_PROGRESS);
  Look([](Account& player) {
    EXPECT_EQ(player.Get<Status>().MatchWinCount + player.Get<Status>().MatchLoseCount, 1);
  });
}

TEST_F(BattleTest, WhoIsOnlyAwayWhileTurnsEndGoesOnHimself) {
  const auto match = Begin("pc2");
  const int64_t begun = World->Clock.Time();
  while (World->Clock.Time() < begun + 2 * Orvex::MS_PER_MINUTE && !match->IsOver()) {
    WaitFor(*match, MatchPhase::ActionChoice);
    Player->End();
    WaitFor(*match, MatchPhase::ActionResolution);
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(10));
    Player = Join("ann");
    Look([](Account& player) { player.Did(PlayerCame()); });
  }
  EXPECT_FALSE(match->IsOver());
}

TEST_F(BattleTest, AMatchIsPlayedOutWhenTheServerEnds) {
  const auto match = Begin("pc2");
  WaitFor(*match, MatchPhase::ActionChoice);
  World->Clock.Run([this] { MatchesOf(*World).PlayOutAll(); });
  EXPECT_TRUE(match->IsOver());
  EXPECT_TRUE(Ask(MatchInProgress_Request()).RecoveryMatchEnd);
}

TEST_F(BattleTest, AnEndWithoutRoomOnTheDiskCountsOnceThereIsSome) {
  const auto match = Begin("pc2");
  WaitFor(*match, MatchPhase::ActionChoice);
  const auto countFought = [this] {
    int32_t fought = 0;
    Look([&](Account& player) {
      fought = player.Get<Status>().MatchWinCount + player.Get<Status>().MatchLoseCount;
    });
    return fought;
  };
  {
    const Engine::FullDisk full;
    WaitFor(*match, MatchPhase::MatchEnd);
    EXPECT_TRUE(World->States.HasUnsaved());
  }
  Pushed["ann"].clear();
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(2));
  EXPECT_FALSE(World->States.HasUnsaved()) << "though nobody asks for anything";
  EXPECT_FALSE(Pushed["ann"].empty()) << "he hears of it now";
  EXPECT_EQ(countFought(), 1);
  EXPECT_TRUE(Ask(MatchInProgress_Request()).RecoveryMatchEnd);
}

TEST_F(BattleTest, AMatchForWhichSomebodyIsntReadyIsCalledOff) {
  CreateMatch_Request request;
  request.GameMode = "pc2";
  request.PlayerIds = {{Player->Player->Id}, {-30}};
  const std::string loop = Ask(request).MatchLoopUUID;
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(31));
  const auto told = Ask(ReliableDirectMessageRequest()).Messages;
  ASSERT_EQ(told.size(), 1u) << "who was away isn't invited any more";
  EXPECT_EQ(told.back()->Key, CommandIds::MATCH_CREATION_CANCELED);
  EXPECT_EQ(told.back()->Message->Get<std::string>("mid"), loop);
  JoinMatch_Request late;
  late.LoopUUID = loop;
  EXPECT_EQ(Ask(late).Result, CommandResults::INVALID_MATCH);
  EXPECT_EQ(Ask(request).Result, CommandResults::OK) << "he may ask for another one";
}

TEST_F(BattleTest, ABattleThatCantGoOnIsCalledOffAndItsPlayerIsFree) {
  const auto match = Begin("pc2");
  match->OnEnded = [](Match&, MatchUpdate_MatchEnded&) {
    throw Engine::InvalidOperation("There is no prize.");
  };
  WaitFor(*match, MatchPhase::MatchEnd);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(1));
  const auto told = Ask(ReliableDirectMessageRequest()).Messages;
  ASSERT_FALSE(told.empty());
  EXPECT_EQ(told.back()->Key, CommandIds::MATCH_CREATION_CANCELED);
  EXPECT_EQ(Ask(MatchInProgress_Request()).Result, CommandResults::NO_MATCH_IN_PROGRESS);
  EXPECT_TRUE(Begin("pc2"));
}

TEST_F(BattleTest, ChoicesAreTakenOnceInOrderAndFromTheirOwnerOnly) {
  const auto match = Begin("pc2");
  WaitFor(*match, MatchPhase::ReplacementChoice);
  ReplacementChoice_Request pick;
  pick.LoopUUID = match->LoopId;
  pick.UnitId = 5;  // the opponent's
  EXPECT_EQ(Ask(pick).Result, CommandResults::INVALID);
  pick.UnitId = 2;
  EXPECT_EQ(Ask(pick).Result, CommandResults::OK);
  WaitFor(*match, MatchPhase::ActionChoice);
  EXPECT_EQ(match->Field().OnSeat(0)->Id, 2);

  ActionChoice_Request choice;
  choice.LoopUUID = match->LoopId;
  choice.Choice = New<ActionChoiceData>();
  choice.Choice->Action = ActionChoiceCommandParameters::ACTION_ABILITY;
  choice.Choice->Ability_Unit_Id = 2;
  EXPECT_EQ(Ask(choice).Result, CommandResults::SEQUENCE_ID_ALREADY_RECEIVED);
  choice.Choice->Sequence_Id = 2;
  EXPECT_EQ(Ask(choice).Result, CommandResults::SEQUENCE_ID_OUT_OF_SYNC);
  choice.Choice->Sequence_Id = 1;
  choice.Choice->Ability_Id = 9;
  EXPECT_EQ(Ask(choice).Result, CommandResults::INVALID);
  choice.Choice->Ability_Id = 0;
  EXPECT_EQ(Ask(choice).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromMilliseconds(1));
  EXPECT_EQ(PhaseOf(*match), MatchPhase::ActionResolution);

  WaitFor(*match, MatchPhase::ActionChoice);
  EXPECT_EQ(Ask(choice).Result, CommandResults::SEQUENCE_ID_ALREADY_RECEIVED) << "also a turn later";
  choice.Choice->Sequence_Id = 2;
  choice.Choice->FrameNumber = 1;
  EXPECT_EQ(Ask(choice).Result, CommandResults::INVALID) << "it was made for an earlier turn";
  choice.Choice->FrameNumber = 0;
  EXPECT_EQ(Ask(choice).Result, CommandResults::OK);

  const auto stranger = Join("ben");
  EXPECT_EQ(Ask(choice, stranger).Result, CommandResults::INVALID_MATCH);
}

TEST_F(BattleTest, SomeEffectsEndWhenWhoCausedThemHasGone) {
  Look([](Account&) {
    Battlefield field(GameMode::Pvp_Legacy, 1);
    for (const int32_t side : {0, 1, 0}) field.Add(side, side, side, NewCreature("mossback", 5));
    Turn turn(field);
    turn.Enter({field.Find(1), field.Find(2)});
    turn.Begin();
    for (const EffectKind kind : {EffectKind::Daze, EffectKind::Vulnerable})
      field.Find(2)->Effects.push_back({.Kind = kind, .Target = 2, .Caster = 1, .Duration = 9});
    field.Find(2)->Find(EffectKind::Daze)->EndsWithCaster = true;
    turn.Play({{.What = Choice::Kind::Swap, .Unit = 1, .Other = 3}});
    EXPECT_FALSE(field.Find(2)->Has(EffectKind::Daze));
    EXPECT_TRUE(field.Find(2)->Has(EffectKind::Vulnerable));
  });
}

// Players read each of them above the creature.
TEST_F(BattleTest, EffectsThatDontTakeHoldHaveTheirTexts) {
  const Engine::Folder texts("assets/Localization");
  std::vector<std::string> languages;
  for (const std::string language : {"English", "German"})
    languages.push_back(texts.Read(language + "/battles.json") + texts.Read(language + "/effects.json"));
  Look([&](Account&) {
    Battlefield field(GameMode::Pvp_Legacy, 1);
    for (int32_t side = 0; side < 2; ++side) field.Add(side, side, side, NewCreature("mossback", 5));
    const auto tryAll = [&] {
      for (int32_t kind = 0; kind <= static_cast<int32_t>(EffectKind::Vulnerable); ++kind) {
        const ActiveEffect effect{.Kind = static_cast<EffectKind>(kind), .Target = 2, .Caster = 1};
        const auto told = Apply(effect, field);
        if (told->Is(effect.Kind)) continue;
        for (const std::string& language : languages)
          EXPECT_THAT(language, testing::HasSubstr('"' + told->GetLocId() + '"')) << told->GetLocId();
      }
    };
    tryAll();
    field.Find(2)->Effects = {{.Kind = EffectKind::DebuffImmune}, {.Kind = EffectKind::DotImmune}};
    tryAll();
  });
}

}  // namespace
}  // namespace Backend
