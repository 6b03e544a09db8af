#include "social/friendships/friend_provider.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/social/referral_messages.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/friend_events.h"
#include "session/player/player_save.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/time/network_timer.h"
#include "social/friendships/outside_network.h"
#include "ui/shell/server_wait.h"

namespace Zal {

using Engine::New;
using Engine::Task;

// --- The list

void FriendProvider::GetFriends() {
  if (std::exchange(_isAsking, true)) {
    _asksAgain = true;
  } else {
    Fetch().Forget();
  }
}

void FriendProvider::ForceRefresh() {
  OrvexNet::ForgetCachedFriends();
  GetFriends();
}

Task<> FriendProvider::Fetch() {
  const auto request = New<OrvexNet::GetFriendsRequest>();
  const auto suggestions = New<OrvexNet::GetSuggestedFriendsRequest>();
  const Task<> sent = request->Send(OrvexNet::WithoutLine::Waits),
               alsoSent = suggestions->Send(OrvexNet::WithoutLine::Waits);
  co_await sent;
  co_await alsoSent;
  if (!IsValid()) co_return;
  FriendProvider& self = Instance();
  self._isAsking = false;
  if (request->HasPayloadData()) {
    self._isKnown = true;
    self._friends = request->Response()->List;
    std::erase_if(self._friends, [now = NetworkTimer::GetServerTime()](const FriendEntry& entry) {
      return entry.IsOver(now);
    });
  }
  if (suggestions->HasPayloadData()) {
    self._suggested.clear();
    for (const auto& entry : suggestions->Response()->List) self._suggested.push_back(entry.AccountId);
  }
  EventDelegate::FireGetFriends();
  // Something may have changed after the server had answered.
  if (IsValid() && std::exchange(self._asksAgain, false)) self.ForceRefresh();
}

std::vector<int64_t> FriendProvider::GetAccountIds(FriendshipStatus status) const {
  std::vector<int64_t> accounts;
  for (const FriendEntry& entry : _friends) {
    if (entry.Status == status) accounts.push_back(entry.FriendAccountId);
  }
  return accounts;
}

const char* FriendProvider::ReferralOf(int64_t account) {
  const auto& save = PlayerSave::Instance().Get<ReferredFriendSave>();
  const auto isHe = [account](const RecruitSlotProgress& progress) {
    const ReferralFriendInfo& info = progress.ReferredFriendInfo;
    return info.FriendAccountId == account && info.IsTokenStateValid();
  };
  if (save.MentorProgress && isHe(*save.MentorProgress)) return "IDS_RAF_MY_MENTOR";
  return std::ranges::any_of(save.RecruitSlotProgresses, isHe) ? "IDS_RAF_MY_RECRUIT" : nullptr;
}

void FriendProvider::Pretend(const std::vector<int64_t>& accounts, FriendshipStatus status) {
  for (const int64_t account : accounts) {
    std::erase_if(_friends, [account](const FriendEntry& entry) { return entry.FriendAccountId == account; });
    _friends.push_back({.FriendAccountId = account,
                        .Status = status,
                        .LastModificationDate = NetworkTimer::GetServerTime()});
  }
  _isKnown = true;
  for (const int64_t account : accounts) {
    const int64_t since = Find(account)->LastModificationDate;
    if (status == FriendshipStatus::ReceivedPending) EventDelegate::FireReceivedPendingInvite(account, since);
    if (status == FriendshipStatus::SentPending) EventDelegate::FireReceivedSentInvite(account, since);
    if (status == FriendshipStatus::Confirmed) EventDelegate::FireReceivedInviteAcceptance(account, since);
  }
  EventDelegate::FireGetFriends();
}

const FriendProvider::FriendEntry* FriendProvider::Find(int64_t account) const {
  const auto found = std::ranges::find(_friends, account, &FriendEntry::FriendAccountId);
  return found == _friends.end() ? nullptr : &*found;
}

bool FriendProvider::MayAsk(int64_t account) const {
  const RunningGame& game = RunningGame::Current();
  if (account == game.AccountId()) return false;
  const FriendEntry* const friendship = Find(account);
  return friendship ? friendship->Status == FriendshipStatus::ReceivedPending : !game.IsChild();
}

bool FriendProvider::HasRoom() const {
  return _friends.size() < FriendEntry::MOST &&
         GetAccountIds(FriendshipStatus::SentPending).size() < FriendEntry::MOST_ASKED;
}

void FriendProvider::ForgetOldRequests() {
  const int64_t now = NetworkTimer::GetServerTime();
  if (std::erase_if(_friends, [now](const FriendEntry& entry) { return entry.IsOver(now); }) > 0)
    EventDelegate::FireGetFriends();
}

// --- What the player does

namespace {

template <class Request>
Task<bool> Send(Engine::Ptr<Request> request) {
  const ServerWait wait;
  co_await request->Send();
  if (FriendProvider::IsValid()) FriendProvider::Instance().ForceRefresh();
  co_return request->Continue();
}

// Whether the two stand as wanted, as the service says; none when it doesn't.
Task<std::optional<bool>> Stands(int64_t account, std::optional<FriendProvider::FriendshipStatus> wanted) {
  OrvexNet::ForgetCachedFriends();
  const auto request = New<OrvexNet::GetFriendsRequest>();
  co_await request->Send();
  if (!request->HasPayloadData()) co_return std::nullopt;
  const auto& friends = request->Response()->List;
  const auto found = std::ranges::find(friends, account, &FriendProvider::FriendEntry::FriendAccountId);
  co_return found == friends.end() ? !wanted : found->Status == wanted;
}

// He wants them to stand as friends, or in no way.
template <class Request>
Task<FriendProvider::Outcome> SendAbout(int64_t account,
                                        std::optional<FriendProvider::FriendshipStatus> wanted = {}) {
  const ServerWait wait;
  const auto request = New<Request>();
  request->Body->AccountId = account;
  const FriendProvider::Outcome outcome =
      co_await OrvexNet::SendForSure(request, [account, wanted] { return Stands(account, wanted); });
  if (FriendProvider::IsValid()) FriendProvider::Instance().GetFriends();
  co_return outcome;
}

}  // namespace

// Whom he asks may say yes at once, or has asked him, too: only the server knows.
Task<FriendProvider::Failure> FriendProvider::SendFriendRequest(int64_t account) {
  constexpr int32_t MOST_IN_MINUTE = 10;
  FriendProvider& self = Instance();
  const int64_t now = NetworkTimer::GetServerTime();
  if (now > self._minuteBegan + Orvex::MS_PER_MINUTE) {
    self._minuteBegan = now;
    self._askedInMinute = 0;
  }
  if (self._askedInMinute >= MOST_IN_MINUTE) co_return OrvexNet::FriendRequestFailure::CallerLimit;
  self._askedInMinute++;
  const auto request = New<OrvexNet::SendFriendRequestByAccountId>();
  request->Body->AccountIds = {account};
  const bool isAnswered = co_await Send(request);
  const auto answer = isAnswered ? request->Response() : nullptr;
  if (!answer || answer->FriendRequests.size() != 1) co_return OrvexNet::FriendRequestFailure::Failed;
  co_return answer->FriendRequests[0].Failure;
}

Task<FriendProvider::AskedByName> FriendProvider::SendFriendRequest(std::string gamerId) {
  const auto request = New<OrvexNet::SendFriendRequestByGamerId>();
  request->Body->GamerId = std::move(gamerId);
  const bool isSent = co_await Send(request);
  AskedByName asked;
  if (request->HasPayloadData()) asked = {request->Response()->AccountId, request->Response()->Failure};
  if (!isSent && !asked.Refusal) asked.Refusal = OrvexNet::FriendRequestFailure::Failed;
  co_return asked;
}

Task<std::string> FriendProvider::GetLink() {
  const ServerWait wait;
  const auto request = New<OrvexNet::GetFriendLink>();
  co_await request->Send();
  co_return request->HasPayloadData() ? request->Response()->Link : "";
}

Task<std::optional<bool>> FriendProvider::OpenLink(std::string token) {
  const auto request = New<OrvexNet::SendFriendRequestByToken>();
  request->Body->Tokens = {std::move(token)};
  co_await request->Send();
  if (!request->IsAnswered()) co_return std::nullopt;
  if (IsValid()) Instance().ForceRefresh();
  if (!request->HasPayloadData()) co_return false;
  const auto& results = request->Response()->FriendRequests;
  co_return results.size() == 1 && !results[0].Failure;
}

namespace {

std::string KeyOfPermission() { return OwnKey("SharesOutsideFriends"); }

}  // namespace

bool FriendProvider::IsPermissionGranted() {
  return FacebookConnectivityManager::Instance().IsConnected() &&
         LocalDataManager::Instance().LoadBoolEntry(KeyOfPermission(), false);
}

Task<bool> FriendProvider::AskForPermission() {
  if (!FacebookConnectivityManager::Instance().IsConnected()) co_return false;
  if (IsPermissionGranted()) co_return true;
  const Engine::SystemQuestion question{Localize("IDS_FRIENDS_PERMISSION_TITLE"),
                                        Localize("IDS_FRIENDS_PERMISSION_TEXT"),
                                        {Localize("IDS_FRIENDS_PERMISSION_YES"), Localize("IDS_CANCEL")}};
  const bool isGranted = co_await Engine::World::Current().Get<Engine::Device>().Questions.Ask(question) == 0;
  if (isGranted) LocalDataManager::Instance().SaveSingleEntry(KeyOfPermission(), true);
  co_return isGranted;
}

bool FriendProvider::CanImport() {
  return !Engine::World::Current().Get<OutsideNetwork>().FriendIds.empty() && IsPermissionGranted();
}

Task<bool> FriendProvider::ImportFriends() {
  const ServerWait wait;
  const auto request = New<OrvexNet::ImportFriendsFromFacebookRequest>();
  const std::vector<std::string>& all = Engine::World::Current().Get<OutsideNetwork>().FriendIds;
  // No more than that at once: the last ones count.
  request->Body->FacebookIds.assign(all.end() - ptrdiff_t(std::min(all.size(), request->Body->MOST)),
                                    all.end());
  co_await request->Send();
  if (IsValid()) Instance().ForceRefresh();
  co_return request->Continue();
}

void FriendProvider::Suggest(int64_t account) {
  const auto request = New<OrvexNet::AddSuggestedFriendRequest>();
  request->Body->AccountId = account;
  request->Send().Forget();
}

Task<FriendProvider::Outcome> FriendProvider::AcceptFriendRequest(int64_t account) {
  const Outcome outcome =
      co_await SendAbout<OrvexNet::AcceptFriendRequest>(account, FriendshipStatus::Confirmed);
  if (outcome == Outcome::Done && IsValid()) Instance().SetNew(account);
  co_return outcome;
}
Task<FriendProvider::Outcome> FriendProvider::DeclineFriendRequest(int64_t account) {
  return SendAbout<OrvexNet::DeclineFriendRequest>(account);
}
Task<FriendProvider::Outcome> FriendProvider::RemoveFriend(int64_t account) {
  return SendAbout<OrvexNet::RemoveFriendRequest>(account);
}

}  // namespace Zal
