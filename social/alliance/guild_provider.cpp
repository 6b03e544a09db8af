#include "social/alliance/guild_provider.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/values/units_of_time.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/batches.h"
#include "core/util/localize.h"
#include "events/alliance_request_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "social/alliance/suggested_guilds.h"
#include "ui/shell/server_wait.h"

namespace Zal {

using Engine::New;
using Engine::Task;
using EventDelegate::GuildStatus;
using OrvexNet::WithoutLine;

namespace {

// Which alliance the player was in when the device last knew it: he may have been let in, or removed, meanwhile.
std::string KeyOfLastGuild() { return OwnKey("GuildId"); }

// The own alliance's profile, for when the server tells only that he is in it.
std::string KeyOfProfile() { return OwnKey("GuildProfile"); }

void KeepProfile(const OrvexNet::GuildProfileResponse& profile) {
  LocalDataManager& device = LocalDataManager::Instance();
  const std::string text = Orvex::JsonMapper::From(profile).ToJson();
  if (text != device.LoadStringEntry(KeyOfProfile(), "")) device.SaveSingleEntry(KeyOfProfile(), text);
}

// None when the device has another one's.
GuildProfile LoadProfile(int64_t guildId) {
  const std::string text = LocalDataManager::Instance().LoadStringEntry(KeyOfProfile(), "");
  if (text.empty()) return nullptr;
  try {
    const auto kept = New<OrvexNet::GuildProfileResponse>(
        Orvex::JsonMapper::To<OrvexNet::GuildProfileResponse>(Orvex::JsonValue::Parse(text)));
    return kept->GuildId == guildId ? kept : nullptr;
  } catch (const Engine::Error& error) {
    LogWrapper::LogWarning(std::string("The alliance's profile on the device can't be read: ") +
                           error.what());
    return nullptr;
  }
}

// An answer without an alliance is one, too: there is none.
GuildProvider::SearchResult ResultOf(OrvexNet::GetGuildProfileRequest& request) {
  if (request.Continue()) return {request.Response(), true};
  const auto error = request.RequestError();
  return {nullptr, error && error->Reason() == OrvexNet::RequestErrorReason::ResponseValidation};
}

}  // namespace

// --- What is known

const OrvexNet::GuildInfo& GuildProvider::OwnInfo() const {
  static const OrvexNet::GuildInfo NONE;
  return _info.Info ? *_info.Info : NONE;
}

OrvexNet::AliasInformation::Status GuildProvider::AliasState() const {
  return _profile && _profile->Alias ? _profile->Alias->LastStatus
                                     : OrvexNet::AliasInformation::Status::Pending;
}

bool GuildProvider::IsFallbackAlias(const std::string& alias) {
  return Orvex::EqualsIgnoringCase(alias, Localize("IDS_GUILD"));
}

bool GuildProvider::CountTryToJoin() {
  constexpr int64_t PERIOD = Orvex::MS_PER_MINUTE;
  constexpr int32_t MOST = 3;
  const int64_t now = NetworkTimer::GetServerTime();
  if (now >= _askingSince + PERIOD) {
    _askingSince = now;
    _timesAsked = 0;
  }
  return ++_timesAsked <= MOST;
}

bool GuildProvider::HasPermission(GuildPermission permission) const {
  const GuildRole* const role = HasGuild() ? OwnRole() : nullptr;
  return role && role->Has(permission);
}

bool GuildProvider::CanInviteMembers() const {
  const bool isClosed = _profile && _profile->Type == GuildType::Closed;
  return HasGuild() && !IsGuildFull() &&
         HasPermission(isClosed ? GuildPermission::InvitePlayersGuildInviteOnly
                                : GuildPermission::InvitePlayersGuildOpenToAll);
}

const GuildRole* GuildProvider::FindRole(int64_t roleId) const {
  const auto role = std::ranges::find(_roles, roleId, &GuildRole::GuildRoleId);
  return role == _roles.end() ? nullptr : &*role;
}

const GuildRole* GuildProvider::RoleOfMember(int64_t account) const {
  if (!_profile) return nullptr;
  const auto role = std::ranges::find(_profile->Roles, account, &OrvexNet::AccountIdGuildRoleId::AccountId);
  return role == _profile->Roles.end() ? nullptr : FindRole(role->GuildRoleId);
}

// --- How it stands now

// One lost answer would leave the pages as they were before he joined, or left.
Task<> GuildProvider::Refresh(std::optional<GuildStatus> reason) {
  constexpr double PAUSE = 2;  // seconds
  if (co_await Fetch(reason)) co_return;
  co_await Engine::Delay(PAUSE);
  if (!IsValid()) co_return;
  co_await Fetch(reason);
}

Task<bool> GuildProvider::Look(std::optional<GuildStatus> reason) {
  OrvexNet::ForgetOwnGuild();
  return Fetch(reason);
}

Task<bool> GuildProvider::Fetch(std::optional<GuildStatus> reason) {
  const int32_t turn = ++Instance()._lastAsked;
  const auto request = New<OrvexNet::GetAccountGuildInfoRequest>();
  co_await request->Send();
  GuildProfile profile;
  const auto info = request->Continue() ? request->Response() : nullptr;
  bool isTold = request->Continue();
  if (info && info->GuildId) {
    const auto its = New<OrvexNet::GetGuildProfileRequest>();
    its->Body->GuildId = info->GuildId;
    co_await its->Send();
    if (its->Continue()) profile = its->Response();
    isTold = its->Continue();
  }
  if (!IsValid()) co_return false;
  GuildProvider& self = Instance();
  if (info && turn >= self._lastTaken) {
    self._lastTaken = turn;
    // What was known of the alliance holds until its profile comes.
    if (profile) KeepProfile(*profile);
    if (!profile && info->GuildId == self._info.GuildId) profile = self._profile;
    if (!profile && info->GuildId) profile = LoadProfile(*info->GuildId);
    self.TakeOver(*info, profile, reason);
  }
  EventDelegate::FireAccountGuildInfo(request);
  co_return isTold;
}

void GuildProvider::TakeOver(const OrvexNet::AccountGuildInfoResponse& info, const GuildProfile& profile,
                             std::optional<GuildStatus> reason) {
  const int64_t leader = _profile ? _profile->GuildMasterAccountId : 0;
  _isKnown = true;
  _info = info;
  _profile = profile;
  LocalDataManager& device = LocalDataManager::Instance();
  const int64_t last = device.LoadLongEntry(KeyOfLastGuild(), 0);
  if (last != GuildId()) {
    device.SaveSingleEntry(KeyOfLastGuild(), GuildId());
    const bool fits = reason && HasGuild() == (*reason == GuildStatus::Created);
    // Nobody joins as the leader.
    const GuildStatus come = IsGuildMaster() ? GuildStatus::Created : GuildStatus::Joined;
    const GuildStatus usual = HasGuild() ? come : GuildStatus::Quit;
    EventDelegate::OnGuildStatusChanged(fits ? *reason : usual);
  } else if (leader != 0 && profile && profile->GuildMasterAccountId != leader) {
    EventDelegate::OnGuildStatusChanged(GuildStatus::LeadershipChange);
  }
  EventDelegate::OnGuildInformationChanged();
}

Task<> GuildProvider::FetchRoles() {
  Instance();  // from now on it is there, until the game ends
  const bool isStarting = GameStateController::IsValid() && IsAt(GameState::Bootstrap);
  if (isStarting && OrvexNetWrapper::IsUsable()) OrvexNet::ForgetGuildRoles();
  const auto request = New<OrvexNet::GetGuildRolesRequest>();
  co_await request->Send();
  if (!request->HasPayloadData() || !IsValid()) co_return;
  Instance()._roles = request->Response()->Roles;
  std::ranges::sort(Instance()._roles, {}, &GuildRole::HierarchyOrder);
}

// --- Other alliances

Task<GuildProfile> GuildProvider::GetProfile(std::string alias) {
  const std::string wanted = Orvex::ToLower(alias);
  const SearchResult result = co_await Search(std::move(alias));
  const bool isIt = result.Found && Orvex::ToLower(result.Found->GuildAlias) == wanted;
  co_return isIt ? result.Found : nullptr;
}

Task<GuildProvider::SearchResult> GuildProvider::Search(std::string alias) {
  const ServerWait wait;
  const auto request = New<OrvexNet::GetGuildProfileRequest>();
  request->Body->GuildAlias = std::move(alias);
  co_await request->Send();
  co_return ResultOf(*request);
}

Task<GuildProvider::SearchResult> GuildProvider::Search(int64_t guildId) {
  const auto request = New<OrvexNet::GetGuildProfileRequest>();
  request->Body->GuildId = guildId;
  co_await request->Send(WithoutLine::Waits);
  co_return ResultOf(*request);
}

Task<GuildShortProfiles> GuildProvider::GetShortProfiles(std::vector<int64_t> accounts) {
  GuildShortProfiles profiles;
  for (const auto& some : InBatches(accounts, OrvexNet::GuildShortProfileBody::MOST)) {
    const auto request = New<OrvexNet::GetGuildShortProfileRequest>();
    request->Body->AccountIds = some;
    co_await request->Send(WithoutLine::Waits);
    if (!request->HasPayloadData()) continue;
    for (const auto& profile : request->Response()->Guilds) profiles[profile.AccountId] = profile;
  }
  co_return profiles;
}

Task<std::vector<OrvexNet::ActiveGuild>> GuildProvider::GetSuggestedGuilds() {
  const auto request = New<OrvexNet::BrowseActiveGuildRequest>();
  co_await request->Send(WithoutLine::Waits);
  if (!request->HasPayloadData()) co_return std::vector<OrvexNet::ActiveGuild>();
  const std::vector<OrvexNet::ActiveGuild> guilds = request->Response()->Guilds;
  const auto storages = New<OrvexNet::GetGuildOnlineStorages>();
  for (const auto& guild : guilds) storages->Body->GuildIds.push_back(guild.GuildId);
  storages->Body->Keys = {SuggestedGuilds::SORTING_VALUES};
  co_await storages->Send(WithoutLine::Waits);
  EventDelegate::OnSuggestedSortableGuilds(request, storages);
  const auto known = storages->HasPayloadData() ? storages->Response()->Guilds
                                                : std::vector<OrvexNet::GuildOnlineCollectionData>();
  co_return SuggestedGuilds::Sort(guilds, known);
}

}  // namespace Zal
