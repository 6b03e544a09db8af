#include "features/missed_rewards/long_absence.h"

#include "commands/campaign/get_campaign_progression.h"
#include "commands/framework/ask.h"
#include "commands/isles/isle_messages.h"
#include "commands/live_events/challenge_commands.h"
#include "commands/tours/tour_messages.h"
#include "events/line_events.h"
#include "features/missed_rewards/missed_reward_batch_update.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/unlocks/free_screen.h"
#include "session/login/login_manager.h"

namespace Zal {

void LongAbsence::OnCreated() {
  _listeners.Add(EventDelegate::LineReturned, [this] {
    OnFrame();
    if (std::exchange(_hasMissedNews, false)) Start(CatchUp());
  });
}

void LongAbsence::OnFrame() {
  if (!LoginManager::IsValid() || !LoginManager::Instance().IsConnected()) return;
  const auto now = Orvex::MonotonicTime::NowWithSleep();
  if (now - std::exchange(_lastThere, now) >= Orvex::TimeSpan::FromHours(1)) _hasMissedNews = true;
}

// What he has open stays as it is until he closes it. The battle that he left is over, and he is about to see its result.
Engine::Routine LongAbsence::CatchUp() {
  if (!IsAt(GameState::Battle)) co_await WaitForFreeScreen();
  // How far a battle has led him.
  Ask(GetCampaignProgression_Request()).Forget();
  Ask(GetPVEChallengeProgressions_Request()).Forget();
  Ask(GetTourSave_Request()).Forget();
  Ask(GetIOTSave_Request()).Forget();
  co_await MissedRewardBatchUpdate::StartUpdate();
  co_await PopupMissedRewards::OpenWhenFree();
}

}  // namespace Zal
