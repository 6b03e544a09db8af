#include "ui/emotes/battle_emote_handler.h"

#include "analytics/hub/analytics_utilities.h"
#include "battle/match/match_controller.h"
#include "commands/account/collectible_commands.h"
#include "commands/account/emote_deck.h"
#include "commands/battle/talk_messages.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "engine/scene/world.h"
#include "events/command_events.h"
#include "events/emote_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void Report(const std::string& emoteGuid) {
  const auto emote = DataLink<EmoteData>(emoteGuid).GetNoWarning();
  if (!emote) return LogWrapper::LogError("Can't access emote data for tracking");
  std::vector<std::string> deck;
  for (const std::string& guid : PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList)
    if (const auto own = DataLink<EmoteData>(guid).GetNoWarning()) deck.push_back(own->DevName);
  const MatchController& match = MatchController::Instance();
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::EmoteMessageSent,
      {{"battle_id", match.MatchId().empty() ? match.MatchIdResultScreen : match.MatchId()},
       {"message_id", emoteGuid},
       {"emote_id", emote->DevName},
       {"emote_theme", emote->GetTrackingTheme()},
       {"message_name", emote->MessageName},
       {"emote_emotion", emote->MessageName},
       {"message_category", emote->MessageCategory},
       {"message_type", emote->TypeEmote == TypeEmote::Image ? "Image" : "Text"},
       {"emotes_deck", deck}});
}

}  // namespace

void BattleEmoteHandler::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(SendBattleEmoteEvent, this, &BattleEmoteHandler::Send);
  _listeners.Add(ReceiveOpponentBattleEmoteEvent, [this](const Ptr<OpponentBattleEmote_Response>& emote) {
    Show(emote->OwnerAccountID, emote->EmoteUID);
  });
  const auto offer = [](bool) {
    FireFirstEmoteSentEvent();
    FireSetEmoteDisplayButtonActiveEvent(true);
  };
  _listeners.Add(SendBattleStartEmoteEvent, offer);
  _listeners.Add(SendBattleEndEmoteEvent, offer);
  _listeners.Add(EmoteMuteChangedEvent, [this](bool isMuted) { _isEmoteMuted = isMuted; });
}

void BattleEmoteHandler::Send(const std::string& emoteGuid, TypeEmote type) {
  if (_isEmoteMuted) return LogWrapper::Log("Cant send emote, emotes are muted");
  const int64_t now = GetWorld().Clock.UnixMilliseconds() / 1000;
  while (!_emoteTimeQueue.empty() && now - _emoteTimeQueue.front() >= TIMER_TO_RESET_CALL)
    _emoteTimeQueue.pop_front();
  if (_emoteTimeQueue.size() >= NUMBER_OF_CALL_BEFORE_RATE_LIMIT)
    return LogWrapper::LogWarning("Cannot send emote due to rate limiting");
  _emoteTimeQueue.push_back(now);
  if (_emoteTimeQueue.size() >= NUMBER_OF_CALL_BEFORE_RATE_LIMIT)
    Start(CoolDown(float(_emoteTimeQueue.front() - now + TIMER_TO_RESET_CALL)));
  Start(Say(emoteGuid, type));
  Report(emoteGuid);
}

Engine::Routine BattleEmoteHandler::Say(std::string emoteGuid, TypeEmote type) {
  const MatchController& match = MatchController::Instance();
  BattleEmote_Request request;
  request.EmoteUID = emoteGuid;
  request.TypeEmote = type;
  request.OwnerAccountID = match.MyAccountId;
  request.TargetAccountID = match.AllAccountIdResultScreen;
  request.GameMode = GameModeToString(match.Settings.GameMode);
  const auto said = co_await Ask(request);
  if (!said || !said->Ok || said->EmoteUID.empty()) co_return;
  EventDelegate::FireReceiveBattleEmoteEvent(said);
  Show(said->OwnerAccountID, said->EmoteUID);
}

Engine::Routine BattleEmoteHandler::CoolDown(float seconds) {
  EventDelegate::FireBattleEmoteRateLimitEvent(true);
  for (float past = 0; past < seconds; past += GetWorld().Clock.Delta()) {
    EventDelegate::FireSetEmoteOnCooldownEvent(1 - past / seconds);
    co_await Engine::NextFrame();
  }
  EventDelegate::FireSetEmoteOnCooldownEvent(0);
  if (!_emoteTimeQueue.empty()) _emoteTimeQueue.pop_front();
  EventDelegate::FireBattleEmoteRateLimitEvent(false);
}

void BattleEmoteHandler::Show(int64_t ownerId, const std::string& emoteGuid) {
  if (_isEmoteMuted) return LogWrapper::Log("Cant receive emote, emotes are muted");
  const auto emote = DataLink<EmoteData>(emoteGuid).GetNoWarning();
  if (!emote || !emote->IsValid())
    return LogWrapper::LogError(LogGroup::Battle, "Emote data is invalid for emote with guid: " + emoteGuid);
  const MatchController& match = MatchController::Instance();
  const size_t most = match.Settings.GameMode == GameMode::Raid ? MAX_EMOTE_RAID : MAX_EMOTE_PVP;
  BubbleColumn& side = match.EmoteIsInMyTeam(ownerId) ? *_allies : *_opponents;
  if (emote->TypeEmote == TypeEmote::Image) {
    side.Add(_imageEmotePrefab, ownerId, most).SetEmote(ownerId, *emote);
  } else {
    side.Add(_messageEmotePrefab, ownerId, most).SetEmote(ownerId, *emote);
  }
  if (!PlayerSave::Instance().CollectibleSave.IsUnseenEmote(emoteGuid)) return;
  DiscoverCollectible_Request seen;
  seen.CollectibleId = {emoteGuid};
  Ask(seen).Forget();
}

}  // namespace Zal
