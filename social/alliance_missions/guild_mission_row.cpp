#include "social/alliance_missions/guild_mission_row.h"

#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "events/chat_events.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/alliance_missions/popup_guild_mission.h"
#include "social/known_names.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::TextAlignment;

namespace {

constexpr float MARGIN = 20, PICTURE = 96, TEXT = PICTURE + 2 * MARGIN, REWARD = 130, BUTTON = 190;
constexpr float BAR = 46;
constexpr float LEAST_SHARE = 0.07f;

}  // namespace

void GuildMissionRow::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_picture", _picture);
  fields("_name", _name);
  fields("_state", _state);
  fields("_guildBar", _guildBar);
  fields("_ownBar", _ownBar);
  fields("_progressText", _progressText);
  fields("_rewards", _rewards);
  fields("_claimButton", _claimButton);
}

void GuildMissionRow::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_surface, Engine::Hex(0x34557D));
  _surface->IsRaycastTarget = true;
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_picture, {MARGIN, (HEIGHT - PICTURE) / 2, PICTURE, PICTURE});
  StyleLabel(*_name, 34, TextAlignment::Left);
  StyleLabel(*_progressText, 28, TextAlignment::Centre);
  StyleLabel(*_state, 28, TextAlignment::Left);
  _state->IsBold = false;
  MakeSurface(*_ownBar, Engine::Hex(0xD9FF9E));
  PlacePart(Engine::RectOf(*_rewards), {0, 12, REWARD, HEIGHT - 24});
  PlacePart(*_claimButton, {WIDTH - MARGIN - BUTTON, (HEIGHT - 90) / 2, BUTTON, 90});
  Arrange(0);
}

// The texts take what the button leaves. The own part of the bar is lighter than the rest of it.
void GuildMissionRow::Arrange(float ownShare) {
  const float button = _claimButton->Owner().IsActiveSelf() ? BUTTON + MARGIN : 0;
  const float width = WIDTH - TEXT - REWARD - button - 2 * MARGIN;
  PlacePart(*_name, {TEXT, 116, width, 42});
  PlacePart(*_guildBar, {TEXT, 62, width, BAR});
  PlacePart(*_ownBar, {TEXT + 5, 67, (width - 10) * ownShare, BAR - 10});
  PlacePart(*_progressText, {TEXT, 62, width, BAR});
  PlacePart(*_state, {TEXT, 12, width, 40});
  Engine::RectOf(*_rewards).SetAnchoredX(TEXT + width + MARGIN);
}

void GuildMissionRow::OnEnabled() {
  _listeners.Add(_claimButton->Clicked, [this] { Start(Claim()); });
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, [this] {
    if (_track) ShowHelper(_track->ActiveTier()->Missions[_place]);
  });
}

void GuildMissionRow::Show(const Ptr<TierTrack>& track, size_t place) {
  _track = track;
  _place = place;
  const GuildMission& mission = track->ActiveTier()->Missions[place];
  _name->SetText(mission.Objective ? Localize(mission.Objective->Title) : "");
  _guildBar->SetNormalisedValue(mission.TotalShare());
  _progressText->SetText(TextOfNumber(mission.Progress.TotalProgress) + " / " +
                         TextOfNumber(mission.Total()));
  _claimButton->Owner().SetActive(mission.State() == GuildMission::GuildMissionState::ReadyToCollect);
  SetLabel(*_claimButton, Localize("IDS_COLLECT"));
  Arrange(mission.PlayerShare(LEAST_SHARE));
  ShowHelper(mission);
  ShowRewards(mission);
}

// What the player has done; once he has his reward, who has done most.
void GuildMissionRow::ShowHelper(const GuildMission& mission) {
  const int64_t top = mission.Progress.TopContributor;
  if (mission.State() != GuildMission::GuildMissionState::Collected || top == 0) {
    const auto icon = mission.Item ? mission.Item->ObjectiveIcon.GetNoWarning() : std::nullopt;
    if (icon) _picture->LoadImageFromBundle(*icon);
    return _state->SetText(
        Localize("IDS_GUILDMISSION_OWN_SHARE", {TextOfNumber(mission.Progress.PlayerProgress)}));
  }
  ShowPlayerBadge(*_picture, KnownNames::Instance().IconOf(top), top);
  const bool isOwn = top == RunningGame::Current().AccountId();
  const std::string name = isOwn ? Localize("IDS_YOU") : KnownNames::Instance().Of(top);
  _state->SetText(Localize("IDS_GUILDMISSION_TOP", {name.empty() ? Localize("IDS_ALLIANCE_LOADING") : name}));
}

// Pictures stay as long as they are the same.
void GuildMissionRow::ShowRewards(const GuildMission& mission) {
  if (_shownReward == mission.Progress.ObjectiveRewardGUID && !_shownReward.empty()) return;
  _shownReward = mission.Progress.ObjectiveRewardGUID;
  const auto rewards = mission.Rewards();
  std::vector<RewardItem> first;
  if (rewards && !rewards->List.empty()) first = {rewards->List.front()};
  ShowRewardRow(*_rewards, first, {REWARD, HEIGHT - 24});
}

void GuildMissionRow::OnPointerClick(const Engine::PointerEvent&) {
  if (!_track) return;
  const GuildMission& mission = _track->ActiveTier()->Missions[_place];
  if (mission.State() == GuildMission::GuildMissionState::ReadyToCollect) return void(Start(Claim()));
  PopupGuildMission::Open(_track->Key, _place);
}

Engine::Routine GuildMissionRow::Claim() {
  const InputBlock wait("Guild mission being claimed");
  ClaimGuildMission_Request request;
  request.GuildMissionTierTrackKey = _track->Key;
  request.GuildMissionTierGuid = _track->ActiveTier()->Progress.TierGuid;
  request.GuildMissionIndex = _track->ActiveTier()->Missions[_place].Progress.MissionIndex;
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer)) GuildMissionManager::Instance().OnClaimRefused();
}

}  // namespace Zal
