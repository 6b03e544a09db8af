#include "base/values/units_of_time.h"
#include "commands/framework/fake_session.h"
#include "commands/sanctuaries/storage_messages.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/shared/popup_shared_sanctuary.h"
#include "features/sanctuaries/shared/shared_sanctuary_access_controller.h"
#include "session/time/network_timer.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/template_parts.h"

namespace Zal {
namespace {

class SharedSanctuariesTest : public GamePopupFixture {
 protected:
  SharedSanctuariesTest() { _world.AddObject("Shared").Add<SharedSanctuaryManager>(); }

  Ptr<GuildSharedSanctuary> Share(const std::string& latitude, int64_t hours) const {
    const auto shared = New<GuildSharedSanctuary>();
    shared->StorageId = int64_t(hours);
    shared->Latitude = latitude;
    shared->Longitude = "16.3";
    shared->TimestampEndSharing = NetworkTimer::GetServerTime() + hours * Orvex::MS_PER_HOUR;
    shared->AccountIdSharer = 7;
    return shared;
  }
  static Ptr<SanctuaryObject> Sanctuary(const std::string& latitude, int64_t points) {
    const auto sanctuary = New<SanctuaryObject>(latitude, "16.3");
    sanctuary->SanctuaryPoints = points;
    return sanctuary;
  }
  Engine::Listeners _listeners;
};

TEST_F(SharedSanctuariesTest, WhatIsSharedIsListedTheHighestLevelFirst) {
  const FakeSession session(_world);
  const auto list = New<GuildSharedSanctuaryList>();
  list->Sanctuaries = {Share("48.1", 3), Share("48.2", 2), Share("48.3", -1), Share("48.4", 1)};
  EventDelegate::FireUpdateSharedSanctuaries(list);
  EXPECT_EQ(session.Server->Latest<SanctuaryRequestBatchStorage_Request>().StorageIds, "3,2,1")
      << "one has ended";
  EventDelegate::FireBatchStorageReceivedEvent(
      {Sanctuary("48.1", 0), Sanctuary("48.2", 0), Sanctuary("48.4", 5000)}, true);
  std::vector<std::string> order;
  for (const auto& shared : SharedSanctuaryManager::Instance().SharedSanctuariesData())
    order.push_back(shared->Sanctuary->SanctuaryLat);
  EXPECT_EQ(order, (std::vector<std::string>{"48.4", "48.2", "48.1"})) << "then the one that ends first";

  _popups.Show(PopupSharedSanctuary::POPUP_ID);
  SeePopup();
  EXPECT_EQ(_popups.GetLastPopupOpened()->GetAllBelow<SanctuaryListCellController>().size(), 3u);
  bool isLoading = false;
  _listeners.Add(EventDelegate::ShowLoadingSharedSanctuariesEvent,
                 [&isLoading](bool isOn) { isLoading = isOn; });
  SharedSanctuaryManager::Instance().RequestForSanctuariesObject();
  EXPECT_TRUE(isLoading);
  EventDelegate::FireStorageReceivedEvent(nullptr, false);
  EXPECT_FALSE(isLoading) << "the server has refused";
  EventDelegate::FireStorageReceivedEvent(Sanctuary("48.1", 9000), true);
  const auto& shown = SharedSanctuaryManager::Instance().SharedSanctuariesData();
  ASSERT_EQ(shown.size(), 3u);
  EXPECT_EQ(shown.front()->Sanctuary->SanctuaryLat, "48.1") << "it has grown";
  SharedSanctuaryManager::Instance().Reset();
  EXPECT_TRUE(SharedSanctuaryManager::Instance().SharedSanctuariesData().empty());
}

TEST_F(SharedSanctuariesTest, ABadgeTellsOfThoseThatAreSharedUntilThePlayerHasLooked) {
  const FakeSession session(_world);
  const auto badges = [] { return CallToActionHelper::GetUnreadCount(CallToActionId::SharedSanctuary); };
  const auto list = New<GuildSharedSanctuaryList>();
  list->Sanctuaries = {Share("48.1", 1), Share("48.2", 2), Share("48.3", 3)};
  EventDelegate::FireUpdateSharedSanctuaries(list);
  EXPECT_EQ(badges(), 3);
  _world.Clock.SetDate(list->Sanctuaries.front()->TimestampEndSharing);
  _world.Step();
  EXPECT_EQ(badges(), 2) << "it has ended, and the server says nothing of it";
  const auto next = New<GuildSharedSanctuaryList>();
  next->Sanctuaries = {list->Sanctuaries.back()};
  EventDelegate::FireUpdateSharedSanctuaries(next);
  EXPECT_EQ(badges(), 1) << "who shared it has left the alliance";
  _popups.Show(PopupSharedSanctuary::POPUP_ID);
  SeePopup();
  EXPECT_EQ(badges(), 0);
}

TEST_F(SharedSanctuariesTest, TheAlliancesButtonShowsTheBestOneAsLongAsItIsShared) {
  Engine::SceneObject& screen = _world.AddObject("Alliance");
  screen.Add<Engine::Canvas>().SetSortingLayer("Menu");
  auto& access = Engine::Instantiate(Engine::Template<SharedSanctuaryAccessController>(), &screen);
  PutPart(access.Owner(), {280, 1000}, {520, 190});
  auto& button = *access.Owner().GetBelow<Engine::Button>();
  EXPECT_FALSE(button.IsInteractable());
  const auto shared = New<SharedSanctuaryData>();
  shared->Sanctuary = Sanctuary("48.1", 5000);
  shared->TimestampEnd = NetworkTimer::GetServerTime() + 2 * Orvex::MS_PER_HOUR;
  EventDelegate::FireSharedSanctuaryUpdateDisplay({shared});
  EXPECT_TRUE(button.IsInteractable());
  _world.Step();
  EnglishPictures::Save(_world, "SharedSanctuariesButton");
  Engine::Tap(Engine::RectOf(access).WorldRectangle().Centre());  // where its level and its time stand
  EXPECT_TRUE(_popups.IsPopupOpen(PopupSharedSanctuary::POPUP_ID));
  EventDelegate::FireSharedSanctuaryUpdateDisplay({});
  EXPECT_FALSE(button.IsInteractable());
}

}  // namespace
}  // namespace Zal
