// A player enters a sanctuary from the map, leaves a creature there, looks after another player's, and later has his own
// back with the DNA that it brings, also after a restart of the game.
#include "events/reward_events.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/interface/sanctuary_ui_controller.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/map/sanctuary_focus_view_popup.h"
#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"
#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"
#include "features/sanctuaries/widgets/sanctuary_tool_tip_creature_controller.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/fixtures/developer_fixture.h"
#include "tests/journeys/fixtures/map_fixture.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {
namespace {

class SanctuaryJourneyTest : public DeveloperSteps<MapFixture> {
 protected:
  Engine::Ref<SanctuaryController> NearestSanctuary() {
    Engine::Ref<SanctuaryController> nearest;
    double least = 0;
    for (const auto& sanctuary : _world->FindAll<SanctuaryController>()) {
      if (!sanctuary->SanctuaryObject) continue;
      const double distance = GeolocUtils::DistanceInMeter(Player(), sanctuary->SanctuaryObject->Where());
      if (!nearest || distance < least) {
        nearest = sanctuary;
        least = distance;
      }
    }
    return nearest;
  }
  void Enter() {
    ASSERT_TRUE(RunUntil([this] {
      _world->Step(0.2f);
      return bool(NearestSanctuary());
    })) << "there is no sanctuary on the map";
    const auto sanctuary = NearestSanctuary();
    ASSERT_TRUE(
        WalkTo(sanctuary->Owner(), [&] { return sanctuary->GetDistanceState() == Distance::ShortRange; }));
    _world->Step(20, 0.1f);
    LeavePicture("SanctuaryOnMap");
    TapOnMap(sanctuary->Owner());
    ASSERT_TRUE(
        RunUntil([] { return PopupManager::Instance().IsPopupOpen(SanctuaryFocusViewPopup::POPUP_ID); }));
    _world->Step(20, 0.05f);
    LeavePicture("SanctuaryFocus");
    TapOnPopup("_enterButton");
    ASSERT_TRUE(RunUntilState(GameState::Sanctuary));
    ASSERT_TRUE(RunUntil([this] {
      return !_world->FindAll<EnclosureCardController>().empty() &&
             !LoadingScreenManager::Instance().IsLoadingScreenActive();
    }));
    PopupManager::Instance().CloseAllPopup();
    _world->Step(20, 0.05f);
  }
  // In whichever enclosure it is.
  Engine::Ref<SanctuaryDinoPointController> FindForeignCreature() {
    for (int turn = 0; turn < 3; turn++) {
      for (const auto& point : _world->FindAll<EnclosureController>().front()->GetCreaturesList()) {
        if (!point->IsFree() && !point->GetSanctuaryDinoObject()->IsOwnedByMe()) return point;
      }
      TapPart(_world->FindAll<SanctuaryUiController>().front()->Owner(), "_nextButton");
    }
    return nullptr;
  }
  // The player touches it; what it does comes with the next frames.
  void TapSoon(Engine::Component& widget) {
    _world->Step(10, 0.05f);
    Engine::Tap(widget);
    _world->Step(3, 0.02f);
  }
  // As long as it takes to read what he has of the species, or what care would bring.
  template <class Part>
  void Hold(const char* picture) {
    Engine::InterfaceInput& finger = Engine::InterfaceInput::Of(*_world);
    const auto part = _world->FindAll<Part>().front();
    finger.Press(Engine::RectOf(*part).WorldRectangle().Centre());
    _world->Step(14, 0.05f);
    EXPECT_TRUE(_world->Find<SanctuaryToolTipCreatureController>());
    LeavePicture(picture);
    finger.Release();
    _world->Step(3, 0.05f);
    TooltipManager::HideTooltip();
  }
  // In the way that the button beside it says; true when the server has rewarded it.
  bool Care(CaringType kind) {
    bool isCaredFor = false;
    Engine::Listeners listeners;
    listeners.Add(
        EventDelegate::SanctuaryReceivedCareRewardEvent,
        [&](int32_t, const auto& rewards, int64_t, int64_t, bool) { isCaredFor = !rewards.empty(); });
    for (const auto& caring : _world->FindAll<SanctuaryCaringButtonController>()) {
      if (caring->Kind() != kind) continue;
      const auto button = caring->Owner().Get<Engine::Button>();
      // After the one before there is a pause.
      if (!RunUntil([&] { return button->IsInteractable(); })) return false;
      TapSoon(*button);
    }
    const bool isRewarded = RunUntil([&] { return isCaredFor; });
    _world->Step(14, 0.05f);
    return isRewarded;
  }
  int32_t CreaturesThere() {
    return SanctuaryManager::GetSanctuaryDinoCount(SanctuaryManager::Instance().SanctuaryInVisit);
  }
};

TEST_F(SanctuaryJourneyTest, ACreatureStaysAndComesHomeWithDna) {
  const DeveloperMode developer;
  OpenMap(Engine::PermissionStatus::Allowed,
          Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
  ASSERT_NO_FATAL_FAILURE(Enter());
  LeavePicture("SanctuaryEmpty");
  bool hasAskedForOrders = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::WebstorePurchasesReceivedEvent,
                [&](const auto&) { hasAskedForOrders = true; });
  _world->Step(31.0f);
  EXPECT_TRUE(RunUntil([&] { return hasAskedForOrders; })) << "what he orders in the web arrives there, too";

  // He leaves a creature. The sanctuary looks at that moment what others have done.
  SanctuaryManager& manager = SanctuaryManager::Instance();
  manager.SetRequestingStorage(true);
  TapSoon(*_world->FindAll<EnclosureCardController>().front());
  ASSERT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupSanctuarySelectDinoToAdd::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("SanctuarySelect");
  Ptr<Creature> chosen;
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
    if (PopupSanctuarySelectDinoToAdd::CreatureUnselectableErrorText(*creature).empty()) chosen = creature;
  }
  ASSERT_TRUE(chosen);
  Engine::SceneObject& selection = *PopupManager::Instance().GetLastPopupOpened();
  TapSoon(*selection.GetBelow<CreaturePicker>()->FindCard(chosen->CreatureDataId));
  manager.SetRequestingStorage(true);  // still, also on a slow machine
  TapPart(selection, "_addButton");
  LeavePicture("SanctuaryBusy");
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupSanctuarySelectDinoToAdd::POPUP_ID))
      << "he is told to wait a moment";
  manager.SetRequestingStorage(false);
  TapPart(selection, "_addButton");
  ASSERT_TRUE(RunUntil([&] { return SanctuaryManager::IsCreatureInSanctuary(*chosen); }));
  EXPECT_GE(CreaturesThere(), 1) << "on a busy machine, others may have come already";
  _world->Step(40, 0.05f);
  LeavePicture("SanctuaryOwn");
  Hold<EnclosureCardController>("SanctuaryTooltip");

  // Others come, and he looks after one of theirs.
  Backend().Servers()->Advance(Orvex::TimeSpan::FromMinutes(2));
  bool isAnswered = false;
  SanctuaryManager::Instance().RequestSanctuary(SanctuaryManager::Instance().SanctuaryInVisit,
                                                [&](bool) { isAnswered = true; });
  ASSERT_TRUE(RunUntil([&] { return isAnswered && CreaturesThere() > 1; }));
  _world->Step(10, 0.05f);
  const auto other = FindForeignCreature();
  ASSERT_TRUE(other);
  _world->FindAll<EnclosureController>().front()->ShowDino(other);
  _world->Step(20, 0.05f);
  LeavePicture("SanctuaryCare");
  const auto ahead = [this] {
    OpenMenu(DebugMenuId::Caring);
    LeavePicture("CaringMenu");
    const std::string dna = Menu().FindRow("Food DNA")->Entry().Value;
    CloseMenus();
    return dna;
  };
  const std::string before = ahead();
  Hold<SanctuaryCaringButtonController>("SanctuaryCareTooltip");
  ASSERT_TRUE(Care(CaringType::Food));
  EXPECT_TRUE(before.ends_with(", " + ahead())) << "developers see what further care brings";
  LeavePicture("SanctuaryReward");
  EXPECT_TRUE(Care(CaringType::Play));
  LeavePicture("SanctuaryPlay");
  EXPECT_TRUE(Care(CaringType::Interaction));
  LeavePicture("SanctuaryBrush");

  // From the creature back to the enclosure, and out to the map.
  for (int step = 0; step < 2; step++)
    TapPart(_world->FindAll<SanctuaryUiController>().front()->Owner(), "_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil(
      [] { return RadarManager::IsValid() && !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
  ASSERT_TRUE(RunUntil([this] {
    _world->Step(0.2f);
    const auto sanctuary = NearestSanctuary();
    return sanctuary && sanctuary->IsActive() && sanctuary->SanctuaryObject->HasMyOwnCreature();
  })) << "the map shows that he has a creature there";
  _world->Step(20, 0.05f);
  LeavePicture("SanctuaryOpenOnMap");
  _world->SetPaused(true);
  const auto& reminders = _world->Get<Engine::Device>().Notifications.Scheduled();
  EXPECT_TRUE(std::ranges::any_of(reminders, [](const auto& one) {
    return one.Content.Text.starts_with("One of your creatures is back");
  }));

  // Later, after a restart, it is back.
  _walk.reset();
  const std::string species = chosen->CreatureDataId;
  StartGame(GameFixture::Player::IsAbsent);
  Backend().Servers()->Advance(Orvex::TimeSpan::FromHours(7));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
  _world->Step(20, 0.05f);
  EXPECT_TRUE(SanctuaryManager::IsCreatureInSanctuary(species));
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::ROSTER_INDEX, "test");
  ASSERT_TRUE(RunUntil(
      [] { return PopupManager::Instance().IsPopupOpen(PopupSanctuaryReturningCreatures::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("SanctuaryReturned");
  TapOnPopup("_collectAllButton");
  EXPECT_TRUE(RunUntil([&] { return !SanctuaryManager::IsCreatureInSanctuary(species); }));
}

}  // namespace
}  // namespace Zal
