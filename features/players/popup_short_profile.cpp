#include "features/players/popup_short_profile.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_element.h"
#include "events/friend_events.h"
#include "events/line_events.h"
#include "events/lobby_events.h"
#include "features/help/popup_report_player.h"
#include "features/raids/muted/muted_players.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_role_text.h"
#include "social/alliance/guild_tracking.h"
#include "social/alliance/screens/popup_guild_invite.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/friends/befriend.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/last_login_provider.h"
#include "social/profiles/profile_info_provider.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Status = FriendProvider::FriendshipStatus;

namespace {

constexpr float PICTURE = 200, GUILD_ICON = 120;

}  // namespace

// --- Its parts

void PopupShortProfile::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_playerTitle", _playerTitle);
  fields("_facts", _facts);
  fields("_guildIcon", _guildIcon);
  fields("_guildButton", _guildButton);
  fields("_team", _team);
  fields("_badges", _badges);
  fields("_fightButton", _fightButton);
  fields("_addButton", _addButton);
  fields("_inviteButton", _inviteButton);
  fields("_hearButton", _hearButton);
  fields("_removeButton", _removeButton);
  fields("_reportButton", _reportButton);
  fields("_closeButton", _closeButton);
}

void PopupShortProfile::ArrangeTemplate() {
  TeamCard::Arrange(*_team);
  BadgeCell::Arrange(*_badges);
  const auto size = [](Engine::Component& part, float edge) {
    part.Owner().Add<Engine::LayoutElement>().Prefer({edge, edge});
  };
  size(*_picture, PICTURE);
  size(*_guildIcon, GUILD_ICON);
}

void PopupShortProfile::SetPopupParameters(const Parameters& parameters) {
  _account = parameters.getParam(ProfileParameters::ACCOUNT);
  _context = parameters.getParam(ProfileParameters::CONTEXT);
  _score = parameters.getParam(ProfileParameters::SCORE);
  const GamerInfo gamer = parameters.getParam(ProfileParameters::GAMER);
  if (gamer.GamerId.empty()) {
    _title->SetText("");
    Start(FetchName());
  } else {
    ShowName(gamer);
  }
  _playerTitle->SetText("");
  for (const auto& part : {_team, _badges}) part->SetActive(false);
  for (Engine::SceneObject* const part : {&_guildIcon->Owner(), &_guildButton->Owner()})
    part->SetActive(false);

  CloseOnClick(_closeButton);
  CloseOnClick(_guildButton, [this] { PopupGuildProfile::Open(_guild.GuildId); });
  CloseOnClick(_fightButton, [this] { Fight(); });
  CloseOnClick(_reportButton, [this] { Report(); });
  _listeners.Add(_addButton->Clicked, [this] { Start(AddFriend()); });
  _listeners.Add(_removeButton->Clicked, [this] { AskWhetherToPart(); });
  _listeners.Add(_inviteButton->Clicked, [this] { Start(Invite()); });
  _listeners.Add(_hearButton->Clicked, [this] { MutedPlayers::Instance().TogglePlayerMute(_account); });
  _listeners.Add(EventDelegate::LobbyMutePlayerChangedEvent, [this](int64_t, bool) { ShowActions(); });
  for (const auto& button :
       {_guildButton, _fightButton, _addButton, _removeButton, _inviteButton, _reportButton})
    _listeners.Add(button->Clicked, &EventDelegate::OnCloseTooltipActions);
  _listeners.Add(EventDelegate::GetFriends, this, &PopupShortProfile::ShowActions);
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t account, PresenceStatus) {
    if (account != _account) return;
    ShowFacts();
    ShowActions();
  });
  _listeners.Add(EventDelegate::LineReturned, [this] {
    if (!_profile) Start(Fetch());
  });
  ShowFacts();
  ShowActions();
  Start(Fetch());
  Start(FetchGuild());
  Start(FetchTrophies());
}

void PopupShortProfile::OnDisabled() { EventDelegate::FireCloseTooltipEvent(); }

// --- Who he is

void PopupShortProfile::ShowName(const GamerInfo& gamer) {
  _gamer = gamer;
  _title->SetText(GamerIdProvider::GetPseudoFromGamerId(_gamer.GamerId) + " <size=60%>" +
                  GamerIdProvider::GetTagFromGamerId(_gamer.GamerId) + "</size>");
  ShowPlayerBadge(*_picture, _gamer.IconId, _account);
}

Engine::Routine PopupShortProfile::FetchName() {
  GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds({_account});
  ShowName(infos[_account]);
}

Engine::Routine PopupShortProfile::Fetch() {
  _profile = co_await ProfileInfoProvider::Get(_account);
  if (_profile) ShowProfile(*_profile);
}

void PopupShortProfile::ShowProfile(const ShortProfileInfo& profile) {
  const auto title = DataManager::Instance().GetPlayerTitleDataFromTitleIndex(
      static_cast<int32_t>(profile.PlayerTitleIndex));
  _playerTitle->SetText(profile.PlayerTitleIndex > 0 && title ? Localize(title->Loc) : "");
  const auto team = profile.Team();
  _team->SetActive(!team.empty());
  _cards.Show(team, &TeamCard::Fill);
  const auto badges = BadgeCell::IconsOf(profile.RecentlyUnlockedBadges);
  _badges->SetActive(!badges.empty());
  _badgeCells.Show(badges, &BadgeCell::Fill);
  ShowFacts();
}

Engine::Routine PopupShortProfile::FetchGuild() {
  const GuildShortProfiles guilds = co_await GuildProvider::GetShortProfiles({_account});
  const auto guild = guilds.find(_account);
  if (guild == guilds.end() || guild->second.GuildId < 1) co_return;
  _guild = guild->second;
  _guildIcon->Owner().SetActive(true);
  _guildIcon->Show(_guild.GuildIconId);
  _guildButton->Owner().SetActive(true);
  const GuildRole* const role = GuildProvider::Instance().FindRole(_guild.GuildRoleId);
  SetLabel(*_guildButton, GuildName(_guild.GuildAlias) + " · " + GuildRoleText(role));
  ShowActions();
}

Engine::Routine PopupShortProfile::FetchTrophies() {
  const auto scores = co_await LeaderboardProvider::GetScores({_account});
  if (!scores.contains(_account)) co_return;
  _trophies = scores.at(_account);
  ShowFacts();
}

void PopupShortProfile::ShowFacts() {
  std::string facts =
      _profile ? Localize("IDS_PROFILE_LEVEL", {_profile->Level}) : Localize("IDS_PROFILE_LOADING");
  if (!_score.empty())
    facts += "   " + _score;
  else if (_trophies)
    facts += "   " + std::string(SpriteConstant::SPRITE_7_TROPHY) + " " + std::to_string(*_trophies);
  const LeaderboardEntry season = LeaderboardProvider::GetSeasonalEntry(_account);
  if (season.IsRanked()) facts += "   " + Localize("IDS_SEASON_RANK", {season.Rank});
  if (_profile)
    facts += "\n" + (_profile->ExperienceToNextLevel > 0
                         ? Localize("IDS_PROFILE_EXPERIENCE", {TextOfNumber(_profile->Experience),
                                                               TextOfNumber(_profile->ExperienceToNextLevel)})
                         : Localize("IDS_PROFILE_MAX_LEVEL_OTHER"));
  const FriendProvider::FriendEntry* const friendship = FriendProvider::Instance().Find(_account);
  if (friendship && friendship->Status == Status::Confirmed)
    facts += "\n" + DescribePresence(_account, PresenceController::Instance().GetStatus(_account));
  if (const char* const referral = FriendProvider::ReferralOf(_account)) facts += "   " + Localize(referral);
  _facts->SetText(facts);
}

// --- What can be done about him

void PopupShortProfile::ShowActions() {
  const bool isOther = _account != RunningGame::Current().AccountId();
  const FriendProvider::FriendEntry* const friendship = FriendProvider::Instance().Find(_account);
  const bool isFriend = friendship && friendship->Status == Status::Confirmed;
  const PresenceStatus presence = PresenceController::Instance().GetStatusForFight(_account);
  const auto show = [](const Ref<Button>& button, bool isShown, const char* label) {
    button->Owner().SetActive(isShown);
    SetLabel(*button, Localize(label));
  };
  show(_fightButton, isFriend, "IDS_FRIENDS_FIGHT");
  // Those in his lobby wait for him.
  const bool isInLobby = PopupManager::Instance().IsAnyPopupOpen(PopupTag::Lobby);
  _fightButton->SetInteractable(
      !isInLobby && (presence == PresenceStatus::Available || presence == PresenceStatus::BattleLocked));
  const bool hasAsked = friendship && friendship->Status == Status::ReceivedPending;
  show(_addButton, FriendProvider::Instance().MayAsk(_account),
       hasAsked ? "IDS_FRIENDS_ACCEPT" : "IDS_FRIENDS_ADD_FRIEND");
  // Whom an invitation has brought together stay friends until it is over.
  show(_removeButton, isFriend && !FriendProvider::ReferralOf(_account), "IDS_FRIENDS_REMOVE_TITLE");
  show(_inviteButton, isOther && _guild.GuildId == 0 && GuildProvider::Instance().CanInviteMembers(),
       "IDS_PLAYER_INVITE");
  show(_hearButton, MutedPlayers::Instance().IsPlayerMuted(_account), "IDS_RAID_INVITE_HEAR");
  show(_reportButton, isOther && !RunningGame::Current().IsChild(), "IDS_REPORT_PLAYER");
}

void PopupShortProfile::Fight() { EventDelegate::FireChallengeFriend(_account, _gamer); }

Engine::Routine PopupShortProfile::AddFriend() {
  const InputBlock wait("Friend being asked");
  const bool hasFought = Engine::Contains(FriendProvider::Instance().Suggested(), _account);
  co_await AskToBeFriends(_account, _context == ProfileContext::Guild ? FriendSource::Guild
                                    : hasFought                       ? FriendSource::RecentOpponent
                                                                      : FriendSource::Unknown);
}

void PopupShortProfile::AskWhetherToPart() {
  PopupConfirmation::Ask({.Title = "loc:IDS_FRIENDS_REMOVE_TITLE",
                          .Message = Localize("IDS_FRIENDS_REMOVE_DESC",
                                              {GamerIdProvider::GetPseudoFromGamerId(_gamer.GamerId)}),
                          .Confirm = Always([account = _account] { PartFromFriend(account).Forget(); })});
}

void PopupShortProfile::Report() {
  if (_context == ProfileContext::Friends) TrackFriendAction(FriendAction::Report, _account);
  if (_context == ProfileContext::Guild && GuildProvider::Instance().IsInGuild(_account))
    TrackGuildAction("report_guild_member", {.Account = _account});
  PopupReportPlayer::Open(_account, _gamer.GamerId);
}

Engine::Routine PopupShortProfile::Invite() {
  _inviteButton->SetInteractable(false);
  const auto answer = co_await GuildActions::Invite(_account);
  const GuildInviteResult result = ResultOfGuildInvite(answer);
  _inviteButton->SetInteractable(result.MayTryAgain);
  ToasterNotificationCenter::Instance().Post(result.Text);
}

}  // namespace Zal
