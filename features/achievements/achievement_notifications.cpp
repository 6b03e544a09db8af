/*
 * Turns changes in the achievements' progress into short messages at the top of the screen. Notice
 * compares the changes with the save and puts guids into two queues; OnFrame waits until nothing
 * else claims the player, then TellAll empties both and Tell fetches a picture for each message.
 * Notice has to run before the save takes the changes, or old and new would be equal and nothing
 * would be queued. A hold, set and lifted by events, keeps the queues waiting during a
 * celebration.
 */
#include "features/achievements/achievement_notifications.h"

#include <algorithm>

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/framework/link.h"
#include "data/framework/running_game.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/features/mission_section_type.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/reward_list.h"
#include "events/achievement_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/session_events.h"
#include "features/achievements/achievement_list.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/top_notifications.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

// Limits the completed ones only. The single message about unlocked achievements comes on top, so
// one round can bring four.
constexpr size_t MOST_AT_ONCE = 3;

// Its section's symbol, its name, and the first thing that it brings.
std::string AnnouncementOf(const AchievementV2Data& achievement) {
  // The cast keeps the number, so both section enums must give the same section the same value. A
  // new section has to be added to both alike.
  std::string text = GetSpriteForMissionType(static_cast<MissionSectionType>(achievement.SectionType)) + " " +
                     Localize("IDS_ACH_COMPLETE", {Localize(achievement.TitleKey)});
  const auto rewards = achievement.Rewards.GetNoWarning();
  // No rewards gives an empty list, and the announcement then ends after the name.
  const auto resources = rewards ? rewards->GetMaxResource() : RewardData::ResourceAmounts();
  if (!resources.empty() && resources.front().first)
    text += " " + SpriteConstant::GetSpriteString(resources.front().first->GetFontSpriteIndex(),
                                                  TextOfNumber(resources.front().second));
  return text;
}

const AssetIdentifier& UsualPicture() {
  // Made on the first call and kept from then on, so the returned reference stays valid.
  static const AssetIdentifier picture("global", "badge_achievement.png");
  return picture;
}

// Those of a special kind have a sign of their own.
AssetIdentifier PictureOf(const AchievementV2Data& achievement) {
  const auto kind = achievement.VisibilityType.GetNoWarning();
  return kind ? kind->SubTypeIcon.GetOr(UsualPicture()) : UsualPicture();
}

}  // namespace

void AchievementV2NotificationCenter::OnEnabled() {
  using namespace EventDelegate;
  // Holds aren't counted: a second source replaces the first, and one release ends both. Sending
  // None through this event lifts the hold as well.
  _listeners.Add(OnHoldAchievementV2Toaster, [this](AchievementHoldSource source) { _holdSource = source; });
  // Takes whatever arguments come, so the one lambda fits events with different handlers.
  const auto release = [this](auto&&...) { _holdSource = AchievementHoldSource::None; };
  _listeners.Add(UnlockFlowEndedEvent, release);
  _listeners.Add(EvolveFlowEndedEvent, release);
  _listeners.Add(ConversionFlowEndedEvent, release);
  _listeners.Add(CharacterSheetClosedEvent, release);  // he may leave before the end
}

bool AchievementV2NotificationCenter::IsNew(const std::string& guid) {
  // False as long as the centre doesn't exist. The set lives in memory only and is never emptied
  // here, so an achievement stays new until the component goes.
  return IsValid() && Instance()._new.contains(guid);
}

// An achievement unknown to the save that is now in progress becomes new and goes to the unlocked.
// One that goes from in progress to ready joins the completed. One that is ready at its first
// appearance is new, but is announced only as completed. One that was ready before is left alone,
// so a repeated update brings no second message.
void AchievementV2NotificationCenter::Notice(const AchievementsByGuid& changed) {
  using State = AchievementV2Progress::State;
  for (const auto& [guid, progress] : changed) {
    const auto achievement = DataLink<AchievementV2Data>(guid).GetNoWarning();
    if (!achievement || !IsForPlayer(*achievement)) continue;
    const auto* const before = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
    if (!before) _new.insert(guid);
    if (progress.Is(State::ReadyToCollect) && !(before && before->Is(State::ReadyToCollect)))
      _completed.push_back(guid);
    else if (!before && progress.Is(State::InProgress))
      _unlocked.push_back(guid);
  }
}

// --- Telling him

bool AchievementV2NotificationCenter::IsPlayerFree() const {
  // The checks only postpone: the queues keep their guids, and the next frame asks again.
  if (_holdSource != AchievementHoldSource::None || !RunningGame::Current().IsTutorialComplete())
    return false;
  if (LoadingScreenManager::IsValid() && LoadingScreenManager::Instance().IsLoadingScreenActive())
    return false;
  if (RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting()) return false;
  // The result of a battle that he has missed is shown to him first.
  if (Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo) return false;
  // The news would lie over its title.
  if (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen()) return false;
  // Even with nothing open, these states leave no room for a message.
  const GameState state = GameStateController::Instance().GetState();
  return state != GameState::Bootstrap && state != GameState::Battle && state != GameState::Sanctuary &&
         state != GameState::ArenaInfo;
}

void AchievementV2NotificationCenter::OnFrame() {
  // The empty queues are tested first, so in most frames the longer check is skipped.
  if ((!_completed.empty() || !_unlocked.empty()) && IsPlayerFree()) TellAll();
}

// He finds the rest in the list.
void AchievementV2NotificationCenter::TellAll() {
  // The min keeps resize from growing the queue, which would add empty guids. Of 5 completed the
  // first 3 are told and the other 2 dropped for good.
  _completed.resize(std::min(_completed.size(), MOST_AT_ONCE));
  // The queue is emptied before the first message goes out, so a guid added meanwhile waits for
  // the next round and isn't lost.
  for (const std::string& guid : std::exchange(_completed, {})) {
    if (const auto achievement = DataLink<AchievementV2Data>(guid).GetNoWarning())
      Tell(AnnouncementOf(*achievement), PictureOf(*achievement));
  }
  // One general message, however many were unlocked.
  if (!std::exchange(_unlocked, {}).empty()) Tell(Localize("IDS_ACH_UNLOCKED"), UsualPicture());
}

void AchievementV2NotificationCenter::Tell(const std::string& text, const AssetIdentifier& picture) {
  // The text is captured by copy because the sprite may arrive after Tell has returned. Without a
  // sprite the message is dropped, and its guid has already left the queue. Messages may also be
  // queued in the order in which their pictures arrive.
  _sprites.GetSprite(picture, [text](const auto& sprite) {
    if (sprite)
      ToasterTopNotificationQueue::Instance().AddToQueue(
          {text, sprite, &EventDelegate::FireAchievementV2ToasterCompleted});
  });
}

}  // namespace Zal
