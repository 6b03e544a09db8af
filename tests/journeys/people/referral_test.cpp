// Somebody comes into the game by a friend's invitation, and both collect gifts for his levels.
#include "engine/device/device.h"
#include "events/player_events.h"
#include "social/referral/referral_page.h"
#include "tests/journeys/people/alliance_fixture.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class ReferralJourney : public AllianceFixture {
 protected:
  void StartByLink(const Told& told, const std::string& link) {
    _world = std::make_unique<Engine::World>();
    Options options;
    options.Home = told[0];
    options.Server = told[1];
    options.Trust = told[2];
    options.Link = link;
    options.Frames = 1;
    Zal::StartGame(*_world, options);
  }
  bool OpenRecruits() {
    if (!TurnToPage(MainMenuIndexes::SOCIAL_INDEX)) return false;
    EventDelegate::FireOpenSocialTab(SocialTab::Referral);
    return RunUntil([this] { return bool(_world->Find<ReferralPage>()); });
  }
  // What they get at level 5, which he has.
  void Collect() {
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ReferralCard>()); }));
    _world->Step(20, 0.05f);
    TapPart(_world->Find<ReferralCard>()->Owner(), "_collectButton");
    ASSERT_TRUE(RunUntil([] {
      const ReferredFriendSave& save = ReferralNews::Save();
      return (save.MentorProgress && save.MentorProgress->IsCollected(1)) ||
             (!save.RecruitSlotProgresses.empty() && save.RecruitSlotProgresses[0].IsCollected(1));
    }));
  }
};

TEST_F(ReferralJourney, AFriendComesByInvitationAndBothCollect) {
  if (const auto told = SecondProcess::Told()) {
    StartByLink(*told, told->back());
    ASSERT_TRUE(RunUntil([] { return ReferralNews::IsValid() && ReferralNews::Save().MentorProgress; }));
    ASSERT_TRUE(OpenRecruits());
    _world->Step(20, 0.05f);
    LeavePicture("RecruitsMentor");
    return Collect();
  }
  StartBackend({.Level = 5});
  StartGameAs(Words("own"));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto reminders = [] { return CallToActionHelper::GetUnreadCount(CallToActionId::Referral); };
  EventDelegate::FirePlayerLevelChangedEvent();
  ASSERT_TRUE(RunUntil([&] { return reminders() == 3; })) << "he can bring in so many";
  _world->Step(20, 0.05f);
  LeavePicture("RecruitsReminder");
  ASSERT_TRUE(OpenRecruits());
  EXPECT_TRUE(RunUntil([&] { return reminders() == 0; }));
  _world->Step(20, 0.05f);
  LeavePicture("RecruitsNone");
  TapPart(_world->Find<ReferralPage>()->Owner(), "_inviteButton");
  ASSERT_TRUE(RunUntil([] { return !ReferralNews::Save().CreatedTokens.empty(); }));
  _world->Step(5, 0.05f);
  Told words = Words("other");
  words.push_back(_world->Get<Engine::Device>().Clipboard);
  EXPECT_TRUE(words.back().starts_with("ourgame://"));
  LeavePicture("RecruitsInvited");
  EXPECT_TRUE(SecondProcess(words).Succeeds());
  ASSERT_TRUE(RunUntil([] { return ReferralNews::Save().RecruitSlotProgresses.size() == 1; }))
      << "he sees him come";
  _world->Step(20, 0.05f);
  LeavePicture("Recruits");
  Collect();
}

}  // namespace
}  // namespace Zal
