#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "creatures/sheet/battle_tooltip_resistances.h"
#include "engine/tasks/repeat_until.h"
#include "ui/popups/english_pictures.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class ResistancesTest : public WidgetFixture {
 protected:
  ResistancesTest() {
    AddMadeContent(_world);
    _world.AddObject("Bundles").Add<AssetBundleManager>();
  }
  std::string Values() {
    std::string values;
    for (const auto& slot : _list.Owner().GetAllBelow<BattleTooltipResistanceSlot>()) {
      for (const auto& text : slot->Owner().GetAllBelow<Engine::Text>()) values += text->GetText() + " ";
    }
    return values;
  }

  BattleTooltipResistances& _list = Add<BattleTooltipResistances>("Resistances");
};

TEST_F(ResistancesTest, OnlyWhatPlayersCanSeeIsListed) {
  EXPECT_TRUE(_list.Initialize({{"Stun", 0.5f, 0.75f, true},
                                {"Taunt", 0.004f, 0.004f},
                                {"Daze", 0.004f, 0.2f},
                                {"SwapPrevention", 0.996f, 0.996f},
                                {"DoT", 1, 0.5f}}));
  EXPECT_EQ(Values(),
            "Resists: Stun <sprite=Stronger>75% Resists: Daze <sprite=Stronger>20% Immune: Holding 100% "
            "Immune: Bleeding <sprite=Weaker>50% ");
  const auto hasPictures = [this] {
    return std::ranges::all_of(_world.FindAll<Engine::Image>(), [](const auto& image) {
      return !image->template FindSibling<PreviewImageLoader>() || image->Sprite;
    });
  };
  EXPECT_TRUE(Engine::RepeatUntil(hasPictures, [this] { _world.Step(); }));
  EnglishPictures::Save(_world, "Resistances");
  Engine::Tap(*_list.Owner().GetBelow<BattleTooltipResistanceSlot>());
  EXPECT_TRUE(_world.Find<Tooltip>()) << "what that means";
  EXPECT_FALSE(_list.Initialize(std::vector<ShownResistance>()));
  EXPECT_EQ(Values(), "");
}

TEST_F(ResistancesTest, ThePictureTellsImmunityFromResistance) {
  const auto icon = [](float value) { return ResistanceUIHelper::GetIcon("Stun", value).NameWithinBundle(); };
  EXPECT_EQ(icon(0), "Icon_Resistance_Resist_Stun.png");
  EXPECT_EQ(icon(0.99f), "Icon_Resistance_Resist_Stun.png");
  EXPECT_EQ(icon(1), "Icon_Resistance_Immune_Stun.png");
  EXPECT_EQ(icon(-0.1f), "Icon_Resistance_Immune_Stun.png");
}

}  // namespace
}  // namespace Zal
