// What the answers about creatures do to the player's state, and that screens hear of each command's end.
#include <gmock/gmock.h>

#include "commands/framework/command_ids.h"
#include "commands/framework/fake_session.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/grow_creature.h"
#include "data/manager/data_manager_fixture.h"
#include "events/command_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class CreatureAnswersTest : public DataManagerFixture {
 protected:
  CreatureAnswersTest() {
    for (const std::string guid : {"rex", "ant"}) {
      Ship("CreatureStaticData/" + guid,
           R"({"$type": "CrStDa", "el": true, "dna": {"guid": ")" + guid + R"(_dna"}})");
      Ship("ResourceTypeData/" + guid + "_dna", R"({"$type": "CrDNARe"})");
    }
    LoadPackage();
    _ends.Add(EventDelegate::CreatureUnlockedEvent, [this](const auto& answer) { End(answer); });
    _ends.Add(EventDelegate::CreatureEvolvedEvent, [this](const auto& answer) { End(answer); });
    _ends.Add(EventDelegate::CreatureFusedEvent, [this](const auto& answer) { End(answer); });
    _ends.Add(EventDelegate::CreatureMultiFusedEvent, [this](const auto& answer) { End(answer); });
  }

  void End(const Ptr<CreatureProgress_Response>& answer) { _results.push_back(answer->Result); }
  template <class Response>
  Ptr<Response> Accepted(const std::string& species = "rex") {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = CommandResults::OK;
    response->Creatures = {New<Creature>()};
    response->Creatures[0]->CreatureDataId = species;
    response->Creatures[0]->Level = 1;
    return response;
  }

  const FakeSession _session = FakeSession::AfterSetups(_world);
  Engine::Listeners _ends;
  std::vector<std::string> _results;
};

TEST_F(CreatureAnswersTest, EveryOutcomeEndsTheSheetsWait) {
  for (const char* const id : {CommandIds::UNLOCK_CREATURE, CommandIds::EVOLVE_CREATURE,
                               CommandIds::FUSION_CREATURE, CommandIds::MULTI_FUSION_CREATURE}) {
    SCOPED_TRACE(id);
    const auto answerWith = [&](const Ptr<SfcResponse>& response) {
      _results.clear();
      EventDelegate::OnExecuteDefaultCommand(id);
      _session.Server->Answer(response);
    };
    answerWith(nullptr);
    EXPECT_THAT(_results, ElementsAre(CommandResults::FAILED));
    answerWith(New<Command_Response_Results>());
    EXPECT_THAT(_results, ElementsAre(CommandResults::FAILED)) << "another class";
  }
  const auto refused = New<EvolveCreature_Response>();
  refused->Ok = true;
  refused->Result = CommandResults::NOT_ENOUGH_DNA;
  const auto empty = Accepted<EvolveCreature_Response>();
  empty->Creatures.clear();
  _results.clear();
  for (const auto& answer : {refused, empty}) {
    EventDelegate::OnExecuteDefaultCommand(CommandIds::EVOLVE_CREATURE);
    _session.Server->Answer(answer);
  }
  EXPECT_THAT(_results, ElementsAre(CommandResults::NOT_ENOUGH_DNA, CommandResults::FAILED));
  EXPECT_TRUE(PlayerSave::Instance().OwnedCreatures().empty());
}

TEST_F(CreatureAnswersTest, AnUnlockedCreatureBringsItsExperienceOnce) {
  int second = 0;
  _ends.Add(EventDelegate::SecondCreatureUnlockedEvent, [&second] { second++; });
  for (const std::string species : {"rex", "ant"}) {
    const auto answer = Accepted<UnlockCreature_Response>(species);
    answer->Experience = 500;
    answer->PlayerStatus = New<PlayerStatus>();
    answer->PlayerStatus->Experience = 700;
    EventDelegate::OnExecuteDefaultCommand(CommandIds::UNLOCK_CREATURE);
    _session.Server->Answer(answer);
    EXPECT_EQ(PlayerSave::Instance().PlayerStatus->Experience, 700);
  }
  EXPECT_EQ(second, 1);
  EXPECT_EQ(PlayerSave::Instance().OwnedCreatures().size(), 2u);
}

TEST_F(CreatureAnswersTest, OneEvolutionAtATimeIsAskedFor) {
  for (int i = 0; i < 2; i++) EventDelegate::OnExecuteDefaultCommand(CommandIds::EVOLVE_CREATURE);
  EXPECT_EQ(_session.Server->Sent.size(), 1u);
}

}  // namespace
}  // namespace Zal
