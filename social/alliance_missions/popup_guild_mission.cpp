#include "social/alliance_missions/popup_guild_mission.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_element.h"
#include "events/alliance_events.h"
#include "events/chat_events.h"
#include "features/rewards/lists/reward_cell.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/known_names.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

constexpr Engine::Vector2 REWARDS{700, 150};

}  // namespace

void PopupGuildMission::Open(const std::string& trackKey, size_t place) {
  const auto parameters = New<Parameters>();
  parameters->addParam(TRACK_KEY, trackKey);
  parameters->addParam(PLACE_KEY, int32_t(place));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupGuildMission::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_description", _description);
  fields("_guildBar", _guildBar);
  fields("_guildText", _guildText);
  fields("_rewards", _rewards);
  fields("_contributors", _contributors);
  fields("_goToButton", _goToButton);
  fields("_closeButton", _closeButton);
}

void PopupGuildMission::ArrangeTemplate() {
  _rewards->Add<Engine::LayoutElement>().Prefer({REWARDS.X, REWARDS.Y});
}

void PopupGuildMission::SetPopupParameters(const Parameters& parameters) {
  _track = parameters.getParam(TRACK_KEY);
  _place = size_t(parameters.getParam(PLACE_KEY));
  CloseOnClick(_closeButton);
  SetLabel(*_goToButton, Localize("IDS_GUIDE_GO"));
  _listeners.Add(_goToButton->Clicked,
                 [this] { CloseThen([objective = _objective] { objective->OnObjectiveGoToPressed(); }); });
  _listeners.Add(EventDelegate::GuildMissionListUpdatedEvent, this, &PopupGuildMission::Refresh);
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, this, &PopupGuildMission::Refresh);
  EventDelegate::FireGuildMissionToolTipShownEvent();
  Refresh();
}

void PopupGuildMission::Refresh() {
  const Ptr<TierTrack> track = GuildMissionManager::Instance().Find(_track);
  if (!track || _place >= track->ActiveTier()->Missions.size()) return ClosePopup();
  const GuildMission& mission = track->ActiveTier()->Missions[_place];
  if (!mission.Objective) return ClosePopup();
  _objective = mission.Objective;
  _goToButton->Owner().SetActive(_objective->UsesGoToButton());
  _title->SetText(Localize(mission.Objective->Title));
  ShowPicture(mission);
  _description->SetText(Localize(mission.Objective->Description));
  _guildBar->SetNormalisedValue(mission.TotalShare());
  _guildText->SetText(TextOfNumber(mission.Progress.TotalProgress) + " / " + TextOfNumber(mission.Total()));
  _contributors->SetText(Contributors(mission));
  ShowRewards(mission);
}

// Once he has his reward, that of who has done most.
void PopupGuildMission::ShowPicture(const GuildMission& mission) {
  const int64_t top = mission.Progress.TopContributor;
  if (mission.State() == GuildMission::GuildMissionState::Collected && top != 0)
    return void(ShowPlayerBadge(*_picture, KnownNames::Instance().IconOf(top), top));
  if (const auto icon = mission.Item->ObjectiveIcon.GetNoWarning()) _picture->LoadImageFromBundle(*icon);
}

// Pictures stay as long as they are the same.
void PopupGuildMission::ShowRewards(const GuildMission& mission) {
  const auto rewards = mission.Rewards();
  const bool isThere =
      rewards && !rewards->List.empty() && mission.State() != GuildMission::GuildMissionState::Collected;
  _rewards->SetActive(isThere);
  const std::string& reward = mission.Progress.ObjectiveRewardGUID;
  if (!isThere || std::exchange(_shownReward, reward) == reward) return;
  ShowRewardRow(*_rewards, rewards->List, REWARDS);
}

// A line for each, who has done most first.
std::string PopupGuildMission::Contributors(const GuildMission& mission) const {
  std::vector<std::pair<int64_t, int64_t>> all;
  for (const auto& [account, amount] : mission.Progress.PlayersProgress)
    if (const auto id = Orvex::ParseInteger(account)) all.emplace_back(amount, *id);
  std::ranges::sort(all, std::greater());
  std::string text;
  for (const auto& [amount, account] : all) {
    const std::string done = TextOfNumber(amount);
    const std::string name = KnownNames::Instance().Of(account);
    const bool isOwn = account == RunningGame::Current().AccountId();
    text += (text.empty() ? "" : "\n") +
            (isOwn ? Localize(mission.Objective->OwnContributionLoc, {done})
                   : Localize(mission.Objective->ContributionLoc,
                              {name.empty() ? Localize("IDS_ALLIANCE_LOADING") : name, done}));
  }
  return text.empty() ? Localize("IDS_GUILDMISSION_NOBODY") : text;
}

}  // namespace Zal
