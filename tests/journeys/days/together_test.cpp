// What all players reach together: a player sees how far they are, and a week later the next event.
#include "base/values/units_of_time.h"
#include "features/community_events/community_events.h"
#include "features/community_events/popup_community_event_info.h"
#include "features/community_events/popup_community_events.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

class TogetherJourney : public DaysFixture {
 protected:
  static Ptr<CommunityEvent> Current() { return CommunityEventsManager::Current(); }
};

TEST_F(TogetherJourney, ThePlayerSeesWhatAllDoThisWeekAndThenTheNext) {
  // At the end of the week, there is only time to collect, which he has no reason to.
  Play();
  ASSERT_TRUE(RunUntil([] { return bool(Current()); }));
  if (CommunityEventsManager::TimeLeftOf(*Current()) < 6 * Orvex::MS_PER_HOUR) {
    _world.reset();
    _backend->Advance(Orvex::TimeSpan::FromDays(3));
    Play();
    ASSERT_TRUE(RunUntil([] { return bool(Current()); }));
  }
  const std::string counter = Current()->CounterId();
  const auto reached = [] { return CommunityEventsManager::ProgressOf(*Current())->CommunityProgress; };
  ASSERT_TRUE(CommunityEventsManager::TellOfEvent());
  _world->Step(10, 0.05f);
  LeavePicture("TogetherAnnounced");
  TapOnPopup("_closeButton");
  Open(MapButtonPlace::Community);
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupCommunityEvents::POPUP_ID));
  ASSERT_TRUE(RunUntil([] { return CommunityEventsManager::ProgressOf(*Current())->HubEntered; }));
  ASSERT_TRUE(RunUntil([] {
    const auto* const progress = CommunityEventsManager::ProgressOf(*Current());
    return progress->PreviouslySeenCommunityProgress > 0;
  })) << "it is counted up once";
  LeavePicture("Together");
  PopupCommunityEventInfo::Open(false);
  _world->Step(10, 0.05f);
  LeavePicture("TogetherExplained");
  TapOnPopup("_closeButton");
  const int64_t before = reached();
  _backend->Advance(Orvex::TimeSpan::FromHours(2));
  for (int i = 0; i < 120; i++) _world->Step(0.5f);
  EXPECT_TRUE(RunUntil([&] { return reached() > before; })) << "the companions have done their part";
  _world.reset();
  _backend->Advance(Orvex::TimeSpan::FromDays(7));
  Play();
  ASSERT_TRUE(RunUntil([] { return bool(Current()); }));
  EXPECT_NE(Current()->CounterId(), counter);
}

}  // namespace
}  // namespace Zal
