#include "creatures/sheet/fusion_section.h"

#include "core/util/localize.h"
#include "creatures/tooltip/popup_creature_tool_tip.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/canvas.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

class FusionSectionTest : public GamePopupFixture {};

TEST_F(FusionSectionTest, AHybridSaysItsNameOnceThePlayerKnowsItAndAlwaysWhatItIs) {
  _world.AddObject("Tooltips").Add<CreatureTooltipController>();
  const auto ingredient = DataManager::Instance().GetCreatureData("mossback");
  const auto recipe = DataManager::Instance().GetRecipeFrom(*ingredient).front();
  const auto hybrid = recipe->Result.GetNoWarning();
  auto& canvas = _world.AddObject("Canvas").Add<Engine::Canvas>().Owner();
  auto& card = Engine::Instantiate(Engine::Template<CharacterSheetFusionRedirection>(), &canvas);
  const auto show = [&] {
    card.SetupData(hybrid, ingredient);
    _world.Step(3, 0.1f);
    return card.Card().LevelText->GetText();
  };
  const auto isExplained = [this](Engine::Event<>& touch) {
    touch.Raise();
    _world.Step(3, 0.1f);
    const bool isOpen = _popups.IsPopupOpen(PopupCreatureToolTip::POPUP_ID);
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
    return isOpen;
  };
  HoldEventTrigger& finger = *card.Owner().Get<HoldEventTrigger>();
  EXPECT_EQ(show(), "Unknown");
  EXPECT_TRUE(isExplained(finger.Tapped));

  const auto creature = New<Creature>();
  creature->CreatureDataId = recipe->Result.Guid;
  creature->Level = 10;
  creature->Initialize();
  PlayerSave::Instance().AddCreature(creature);
  EXPECT_EQ(show(), Localize(hybrid->LocalizedKeyName));
  EnglishPictures::Save(_world, "FusionCard");
  EXPECT_TRUE(isExplained(finger.Held));
}

}  // namespace Zal
