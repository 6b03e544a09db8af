// A creature gains a level, and has it after a restart.
#include "commands/collection/grow_creature.h"
#include "events/collection_events.h"
#include "events/command_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class CreaturesTest : public GameFixture {
 protected:
  // Until the answer has come.
  template <class Event>
  bool Fetch(const char* command, Event& answered) {
    bool isThere = false;
    Engine::Listeners listeners;
    listeners.Add(answered, [&isThere](const auto&...) { isThere = true; });
    EventDelegate::OnExecuteDefaultCommand(command);
    return RunUntil([&isThere] { return isThere; });
  }
  Ptr<Creature> FetchCreature(const std::string& species) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
    EXPECT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_TRUE(Fetch(CommandIds::GET_RESOURCES, EventDelegate::ResourcesRetrieved));
    EXPECT_TRUE(Fetch(CommandIds::GET_CREATURE_LIST, EventDelegate::CreatureListRetrieved));
    return PlayerSave::Instance().GetOwnedCreature(species);
  }
};

TEST_F(CreaturesTest, AnEvolutionIsPaidAndStaysAfterARestart) {
  const Ptr<Creature> before = FetchCreature("mossback");
  ASSERT_TRUE(before);
  const int64_t dnaBefore = before->Dna;
  std::string result;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::CreatureEvolvedEvent,
                [&result](const Ptr<EvolveCreature_Response>& response) { result = response->Result; });
  const auto parameters = New<Parameters>();
  parameters->addParam<std::string>(LabInputCommandParameters::CREATURE_UID, "mossback");
  parameters->addParam<int64_t>(LabInputCommandParameters::NUMBER_OF_EVOLUTION, 1);
  EventDelegate::OnExecuteCommand(CommandIds::EVOLVE_CREATURE, parameters);
  ASSERT_TRUE(RunUntil([&result] { return !result.empty(); }));
  EXPECT_EQ(result, CommandResults::OK);
  const Ptr<Creature> after = PlayerSave::Instance().GetOwnedCreature("mossback");
  EXPECT_EQ(after->Level, before->Level + 1);
  const int64_t dna = after->Dna;
  EXPECT_LT(dna, dnaBefore);
  listeners.Clear();

  const Ptr<Creature> kept = FetchCreature("mossback");
  EXPECT_EQ(kept->Level, 6);
  EXPECT_EQ(kept->Dna, dna);
}

}  // namespace
}  // namespace Zal
