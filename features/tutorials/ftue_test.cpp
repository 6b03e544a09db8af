#include "features/tutorials/ftue.h"

#include <gmock/gmock.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/tutorials/tutorial_messages.h"
#include "data/framework/memory_data.h"
#include "data/records/tokens.h"
#include "data/records/tutorials/game_steps.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "features/tutorials/step_player.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

class FtueTest : public PopupFixture {
 protected:
  ~FtueTest() override { FTUE::Destroy(); }

  template <class Response>
  static Ptr<Response> Accepted(const FtueProgress& progress) {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = CommandResults::OK;
    response->Progress = progress;
    return response;
  }

  FakeSession _session{_world};
  Engine::Listeners _listeners;
};

TEST_F(FtueTest, TheProgressIsThereBeforeAnybodyHearsOfIt) {
  EXPECT_TRUE(FTUE::Instance().IsNew());
  bool isComplete = false;
  const auto ask = [&isComplete] {
    Ask(GetFtue_Request()).WhenDone([&isComplete] { isComplete = FTUE::Instance().IsFTUEComplete(); });
  };
  ask();
  _session.Server->Answer(New<GetFtue_Response>());
  EXPECT_FALSE(isComplete);
  ask();
  _session.Server->Answer(Accepted<GetFtue_Response>({{"first"}, true, "tutorial"}));
  EXPECT_TRUE(isComplete);
  EXPECT_FALSE(FTUE::Instance().IsNew());
}

TEST_F(FtueTest, TheEndOfTheTutorialIsToldWithWhatTheServerSays) {
  std::string told;
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent,
                 [&told](bool isComplete) { told += isComplete ? "complete " : "open "; });
  _listeners.Add(EventDelegate::ReloadMapEvent, [&told] { told += "map "; });
  Ask(CompleteFtue_Request()).Forget();
  _session.Server->Answer(Accepted<CompleteFtue_Response>({{}, true, ""}));
  EXPECT_EQ(told, "complete map ");
}

TEST_F(FtueTest, AStepCountsOnceTheServerKnowsIt) {
  const DataLink<FTUEStep> step("first");
  const auto saved = FTUE::Instance().SaveCompletion(step);
  EXPECT_EQ(_session.Server->Latest<CompleteFtueStep_Request>().GUID, "first");
  EXPECT_FALSE(FTUE::Instance().IsCompleted(step));
  _session.Server->Answer(New<CompleteFtueStep_Response>());
  _world.Step(5, 0.1f);  // the answer passes several hands
  EXPECT_TRUE(saved.IsSuccessful());
  EXPECT_TRUE(FTUE::Instance().IsCompleted(step));
}

// Three steps, each of which waits until the test ends it.
class FtueRunTest : public FtueTest {
 protected:
  FtueRunTest() {
    DefineTutorialStep<SendFTUETrackingEvent>(_world, [this](const Ptr<SendFTUETrackingEvent>& step) {
      return Wait(step->StepId, &_playing, &_ended);
    });
    for (const std::string step : {"one", "two", "three"})
      _data.AddText<FTUEStep>(step, R"({"$type": "SendFTUETrackingEvent", "StepId": ")" + step + "\"}");
    _data.AddText<FTUEData>("tutorial", R"({"$type": "FTUEData", "Steps": [
        {"FTUEStep": {"guid": "one"}}, {"FTUEStep": {"guid": "two"}}, {"FTUEStep": {"guid": "three"}}]})");
    FTUE::Instance().SetFtueProgress({{"one"}, false, "tutorial"});
  }
  ~FtueRunTest() override { FTUE::Destroy(); }

  struct Mark {
    Mark(std::string name, std::string* playing) : Playing(playing) { *playing += name; }
    ~Mark() { Playing->clear(); }
    std::string* Playing;
  };
  static Engine::Routine Wait(std::string name, std::string* playing, const std::string* ended) {
    const Mark mark(name, playing);
    co_await Engine::Until([ended, &name] { return *ended == name; });
  }
  void Begin(const char* tutorial = "tutorial") {
    FTUE::Instance().Begin(tutorial, [this] { _overs++; });
    _world.Step(3, 0.1f);
  }
  void End(const char* step) {
    _ended = step;
    _world.Step(12, 0.1f);
  }

  MemoryData _data{RegisterTutorialRecords, RegisterSettingsRecords};
  std::string _playing, _ended;
  int _overs = 0;
};

TEST_F(FtueRunTest, GoesOnWhereThePlayerStopped) {
  Begin();
  EXPECT_EQ(_playing, "two");
  End("two");
  EXPECT_EQ(_session.Server->Latest<CompleteFtueStep_Request>().GUID, "two");
  _session.Server->Answer(New<CompleteFtueStep_Response>());
  _world.Step(12, 0.1f);
  EXPECT_EQ(_playing, "three");
  End("three");
  _session.Server->Answer(New<CompleteFtueStep_Response>());
  _world.Step(12, 0.1f);
  EXPECT_EQ(_overs, 0) << "the server is told first";
  _session.Server->Answer(Accepted<CompleteFtue_Response>({{}, true, "tutorial"}));
  _world.Step(12, 0.1f);
  EXPECT_EQ(_overs, 1);
  EXPECT_TRUE(FTUE::Instance().IsFTUEComplete());
}

TEST_F(FtueRunTest, PlaysOnceWhoeverBeginsItAgain) {
  Begin();
  Begin();
  EXPECT_EQ(_playing, "two") << "the first run has ended with its step";
  FTUE::Instance().CancelBootstrap();
  _world.Step(12, 0.1f);
  EXPECT_EQ(_playing, "");
  EXPECT_EQ(_overs, 0);
}

TEST_F(FtueRunTest, WhatCantBePlayedLeavesThePlayerFree) {
  _data.AddText<FTUEData>("broken", R"({"$type": "FTUEData", "Steps": [{"FTUEStep": {"guid": "none"}}]})");
  for (const char* const tutorial : {"broken", "unknown"}) {
    for (const bool isEndTaken : {false, true}) {
      _overs = 0;
      Begin(tutorial);
      EXPECT_EQ(_overs, 0) << "the server is told first";
      _session.Server->Answer(isEndTaken ? Accepted<CompleteFtue_Response>({{}, true, tutorial})
                                         : New<CompleteFtue_Response>());
      _world.Step(12, 0.1f);
      EXPECT_EQ(_overs, 1);
      EXPECT_EQ(FTUE::Instance().IsFTUEComplete(), isEndTaken);
    }
    FTUE::Instance().SetFtueProgress({});
  }
}

TEST_F(FtueTest, OnlyWhatTheServerKeptOfTheRaidTutorialCounts) {
  std::vector<bool> told;
  _listeners.Add(EventDelegate::RaidTutorialStateChangedEvent,
                 [&told](bool isDone) { told.push_back(isDone); });
  const auto response = New<SetRaidTutorialDone_Response>();
  response->Ok = response->IsRaidTutorialDone = true;
  for (const char* result : {CommandResults::FAILED, CommandResults::OK}) {
    Ask(SetRaidTutorialDone_Request()).Forget();
    response->Result = result;
    _session.Server->Answer(response);
    EXPECT_EQ(PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted, result == CommandResults::OK);
  }
  EXPECT_EQ(told, std::vector{true});
  PlayerSave::Destroy();
}

}  // namespace
}  // namespace Zal
