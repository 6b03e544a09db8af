#include "commands/creatures/creature.h"
#include "creatures/abilities/ability_description_panel_controller.h"
#include "creatures/abilities/popup_ability_description_glossary.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_choice_events.h"
#include "events/creature_sheet_events.h"
#include "events/match_events.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {
namespace {

// Both panels of a creature, one above the other.
struct AbilitiesScreen : Engine::Component {
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, Engine::OnSameObject{});
    fields("_background", Background);
    fields("_active", Active);
    fields("_passive", Passive);
  }
  Engine::Ref<UiCanvas> Canvas;
  Engine::Ref<Engine::Image> Background;
  Engine::Ref<ActiveDescriptionPanelController> Active;
  Engine::Ref<PassiveDescriptionPanelController> Passive;
};

class AbilityPanelsTest : public GamePopupFixture {
 protected:
  static Ptr<CreatureStaticData> Species(const std::string& guid) {
    return DataManager::Instance().Data.CreatureStaticData.Find(guid);
  }
  bool AllPicturesAreThere() {
    return std::ranges::all_of(_world.FindAll<PreviewImageLoader>(), [](const auto& picture) {
      return bool(picture->template FindSibling<Engine::Image>()->Sprite);
    });
  }
  void WaitForPictures() {
    EXPECT_TRUE(Engine::RepeatUntil([this] { return AllPicturesAreThere(); }, [this] { _world.Step(); }));
  }
  // Of the panel with the active abilities.
  Engine::SceneObject& Part(std::string_view name) {
    return *Orvex::FindObject(_screen.Active->Owner(), name);
  }
  std::string TextOf(std::string_view name) { return Part(name).GetBelow<Engine::Text>()->GetText(); }
  std::string Lines() {
    std::string lines;
    for (const auto& line : _screen.Active->Owner().GetAllBelow<AbilityDescriptionLineView>()) {
      lines += line->Shown() + "\n";
    }
    return lines;
  }
  void Show(const std::string& species) {
    _screen.Active->Init(Species(species), {});
    _screen.Passive->Init(Species(species), {});
    WaitForPictures();
    EnglishPictures::Save(_world, "Abilities_" + species);
  }

  AbilitiesScreen& _screen = Engine::Instantiate(Engine::Template<AbilitiesScreen>());
};

TEST_F(AbilityPanelsTest, ATabForEachAbilitySaysWhatItDoes) {
  for (const std::string species : {"mossback", "noonhorn_boss", "auroryx"}) Show(species);
  const auto tabs = _screen.Active->Owner().GetAllBelow<Engine::Toggle>();
  ASSERT_EQ(tabs.size(), _screen.Active->Abilities().size());
  const std::string first = Lines();
  Engine::Tap(*tabs[2]);
  EXPECT_EQ(TextOf("_abilityTitle"), _screen.Active->Abilities()[2]->GetLocalizedAbilityName());
  EXPECT_NE(Lines(), first);
  _screen.Active->Refresh();
  EXPECT_EQ(TextOf("_abilityTitle"), _screen.Active->Abilities()[2]->GetLocalizedAbilityName()) << "stays";

  _world.Step();
  Engine::Tap(*Part("_infoButton").Get<Engine::Button>());
  EXPECT_TRUE(_popups.IsPopupOpen(PopupAbilityDescriptionGlossary::POPUP_ID));
  WaitForPictures();
  SeePopup();
  const auto terms = _popups.GetLastPopupOpened()->GetAllBelow<AbilityDescriptionLineView>();
  EXPECT_EQ(terms[0]->Shown() + " " + terms[1]->Shown(), "Target Whom the ability reaches.");
}

TEST_F(AbilityPanelsTest, WhatTheCreatureLacksLeadsToItsMilestones) {
  const auto creature = New<Creature>();
  creature->CreatureDataId = "auroryx";
  creature->Initialize();
  const std::vector<MilestoneNode>& milestones = creature->Data->Milestone.Get()->Milestones;
  creature->Level = milestones[0].CreatureLevel;
  creature->MilestoneLevel = CreatureMilestoneData::BASE_MILESTONE_LEVEL;
  _screen.Active->Init(creature, {.CanOpenMilestoneTrack = true});
  const auto tabs = _screen.Active->Owner().GetAllBelow<Engine::Toggle>();
  _world.Step();
  EXPECT_FALSE(Part("_upgradeButton").IsActive()) << "the first ability is there from the beginning";

  std::vector<int32_t> opened;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OpenMilestoneTrackButtonClickEvent,
                [&opened](int32_t milestone) { opened.push_back(milestone); });
  for (const size_t tab : {1u, 2u}) {
    Engine::Tap(*tabs[tab]);
    _world.Step();
    Engine::Tap(*Part("_upgradeButton").Get<Engine::Button>());
  }
  EXPECT_EQ(opened, std::vector<int32_t>({0, 2}));
  EXPECT_EQ(TextOf("_upgradeButton"), "UNLOCKS AT LEVEL " + std::to_string(milestones[2].CreatureLevel));
  WaitForPictures();
  EnglishPictures::Save(_world, "Abilities_locked");
}

TEST_F(AbilityPanelsTest, AnOpponentsAbilityIsPreviewedWhileThePlayerChooses) {
  std::vector<int32_t> previewed;
  int closed = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OpponentAbilityPreviewEvent,
                [&](const auto&, int32_t unit, int32_t ability) { previewed = {unit, ability}; });
  listeners.Add(EventDelegate::CloseOpponentAbilityPreviewEvent, [&closed] { closed++; });
  bool isChoosing = true;
  _screen.Active->Init(std::make_shared<AbilityModelProvider>(Species("auroryx"), AbilityDisplay()),
                       {7, [&isChoosing] { return isChoosing; }});
  EXPECT_EQ(previewed, std::vector<int32_t>({7, 0}));
  _world.Step();
  Engine::Tap(*_screen.Active->Owner().GetAllBelow<Engine::Toggle>()[1]);
  EXPECT_EQ(previewed, std::vector<int32_t>({7, 1}));
  isChoosing = false;
  EventDelegate::FireFinishedCatchingUpEvent();
  EventDelegate::FireMatchPhaseActionChoiceEnter();
  EXPECT_EQ(closed, 1);
  Engine::Tap(*_screen.Active->Owner().GetAllBelow<Engine::Toggle>()[0]);
  EXPECT_EQ(previewed, std::vector<int32_t>({7, 1}));
}

}  // namespace
}  // namespace Zal
