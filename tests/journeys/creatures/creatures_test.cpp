// A creature gains a level, and has it after a restart.
#include "analytics/hub/logical_context.h"
#include "analytics/hub/recorded_analytics.h"
#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/roster/creature_lists.h"
#include "commands/roster/grow_creature.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class CreaturesTest : public GameFixture {
 protected:
  // Until the answer has come.
  template <class Request>
  Ptr<typename Request::ResponseType> AnswerTo(const Request& request) {
    const auto asked = Ask(request);
    return RunUntil([&asked] { return asked.IsDone(); }) ? asked.Result() : nullptr;
  }
  Ptr<Creature> FetchCreature(const std::string& species) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
    EXPECT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_TRUE(AnswerTo(GetResources_Request()));
    EXPECT_TRUE(AnswerTo(GetCreatureList_Request()));
    return PlayerSave::Instance().GetOwnedCreature(species);
  }
};

TEST_F(CreaturesTest, AnEvolutionIsPaidAndStaysAfterARestart) {
  const Ptr<Creature> before = FetchCreature("mossback");
  ASSERT_TRUE(before);
  const int64_t dnaBefore = before->Dna;
  const RecordedAnalytics reported;
  GameStateController::GoToCharacterSheet(before->Data,
                                          CharacterSheetUtil::GetSceneNameByCreature(*before->Data));
  ASSERT_TRUE(RunUntil([] { return LogicalContext::ActiveNames().size() == 2; }));
  EvolveCreature_Request request;
  request.CreatureUID = "mossback";
  request.NumberOfEvolution = 1;
  ASSERT_TRUE(HasSucceeded(AnswerTo(request)));
  const Ptr<Creature> after = PlayerSave::Instance().GetOwnedCreature("mossback");
  EXPECT_EQ(after->Level, before->Level + 1);
  EXPECT_EQ(reported->CountOf("evolve"), 1) << "which the server asks for";
  const auto report = reported->Latest("evolve");
  EXPECT_EQ(report.at("creature_level"), "6");
  EXPECT_EQ(report.at("client_context"), "CharacterSheet," + before->Data->DevName);
  EXPECT_NE(report.at("Latency GameServer"), "na");
  const int64_t dna = after->Dna;
  EXPECT_LT(dna, dnaBefore);

  const Ptr<Creature> kept = FetchCreature("mossback");
  EXPECT_EQ(kept->Level, 6);
  EXPECT_EQ(kept->Dna, dna);
}

}  // namespace
}  // namespace Zal
