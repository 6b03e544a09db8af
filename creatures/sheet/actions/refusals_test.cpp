// What the player reads when the server refuses what his sheet allows.
#include "commands/framework/fake_session.h"
#include "creatures/sheet/actions/character_sheet_evolve.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/tap.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

using SheetRefusalsTest = GamePopupFixture;

TEST_F(SheetRefusalsTest, WhoHasTheCoinsIsntSoldAny) {
  const FakeSession session(_world);
  const auto creature = New<Creature>();
  creature->CreatureDataId = "mossback";
  creature->Level = 5;
  creature->Dna = 5000;
  creature->Initialize();
  PlayerSave::Instance().AddCreature(creature);
  ResourceManager::Instance().SetCurrencies(
      {{int64_t(SorvelResourceType::Softcash), 500'000}, {creature->Data->DnaResource()->TypeId, 5000}});
  _world.AddObject("Sheet").Add<CharacterSheetModel>().SetData(creature->Data);
  CharacterSheetEvolve& evolve = Engine::Instantiate(Engine::Template<CharacterSheetEvolve>());
  SheetErrorMessage& message = Engine::Instantiate(Engine::Template<SheetErrorMessage>());
  evolve.SetErrorMessage(message);
  evolve.EnableSection(true);
  _world.Step();
  Engine::Tap(evolve.ActionButton());
  const auto refused = New<EvolveCreature_Response>();
  refused->Ok = true;
  refused->Result = CommandResults::UNSYNCHRONIZED_COST;
  session.Server->Answer(refused);
  _world.Step(2, 0.1f);
  EXPECT_EQ(message.Owner().GetBelow<Engine::Text>()->GetText(), "That didn't work. Please try again.");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
