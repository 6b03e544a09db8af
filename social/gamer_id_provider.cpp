#include "social/gamer_id_provider.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/social/social_resource_messages.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/batches.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/chat_events.h"
#include "events/name_events.h"
#include "net/runtime/configuration.h"
#include "net/webservices/outside_services_protocol.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/time/network_timer.h"
#include "social/ask_until_told.h"

namespace Zal {

using OrvexNet::WithoutLine;

namespace {

NameOutcome OutcomeOf(GamerIdProvider::NameState state) {
  using State = GamerIdProvider::NameState;
  return state == State::Validated ? NameOutcome::Accepted
         : state == State::Refused ? NameOutcome::Refused
                                   : NameOutcome::Pending;
}

// Whether this device has yet to tell the player what has become of his name.
std::string KeyOfLateName() { return OwnKey("LateName"); }

// The right to another name is used once he has it.
void UseRight() {
  ConsumeSocialResource_Request used;
  used.ResourceId = SocialResource::RENAME;
  Ask(used).Forget();
}

// Without an answer, a change may have arrived all the same, now or the last time, and has used up his right then.
Engine::Task<NameOutcome> LookWithoutAnswer(std::string before) {
  co_await GamerIdProvider::Instance().FetchMyGamerInfo();
  if (!GamerIdProvider::IsValid()) co_return NameOutcome::NotConnected;
  const GamerIdProvider& names = GamerIdProvider::Instance();
  const bool isPending = names.MyNameState() == GamerIdProvider::NameState::PendingValidation;
  const std::string now = names.GetMyGamerInfo().begin()->second.GamerId;
  if (!isPending && now == before) co_return NameOutcome::NotConnected;
  LocalDataManager::Instance().SaveSingleEntry(KeyOfLateName(), isPending);
  if (!isPending) UseRight();
  co_return isPending ? NameOutcome::Pending : NameOutcome::Accepted;
}

// What the device knows of the player's name, so that it needn't wait for the server.
std::string NameKey(int64_t account) { return "OwnName." + std::to_string(account); }
std::string IconKey(int64_t account) { return "OwnPicture." + std::to_string(account); }
std::string StateKey(int64_t account) { return "OwnNameState." + std::to_string(account); }
std::string ChangesKey(int64_t account) { return "OwnNameChanges." + std::to_string(account); }

// Who runs the servers may not want it.
bool MayKeepOnDevice() {
  return !OrvexNetWrapper::IsUsable() || OrvexNetWrapper::GetService<OrvexNet::Configuration>()
                                             ->GetObjectOrDefault<OrvexNet::WebServicesConfiguration>()
                                             .GamerIdCache;
}

}  // namespace

std::string GamerIdProvider::GetPseudoFromGamerId(const std::string& gamerId) {
  if (gamerId.empty()) return Localize("IDS_GUEST_NAME");
  if (!Engine::Contains(gamerId, TAG_SEPARATOR)) return gamerId;
  return gamerId.size() < TAG_LENGTH ? "" : gamerId.substr(0, gamerId.size() - TAG_LENGTH);
}

std::string GamerIdProvider::GetTagFromGamerId(const std::string& gamerId) {
  const size_t tag = gamerId.find(TAG_SEPARATOR);
  return tag == gamerId.npos ? "" : gamerId.substr(tag);
}

GamerInfos GamerIdProvider::GetMyGamerInfo() const { return {{RunningGame::Current().AccountId(), _own}}; }

std::string GamerIdProvider::LastPseudoOnDevice(int64_t account) {
  const std::string known = LocalDataManager::Instance().LoadStringEntry(NameKey(account), "");
  return known.empty() ? "" : GetPseudoFromGamerId(known);
}

void GamerIdProvider::TakeLastKnown() {
  if (std::exchange(_isTaken, true) || !MayKeepOnDevice()) return;
  const int64_t account = RunningGame::Current().AccountId();
  const LocalDataManager& device = LocalDataManager::Instance();
  _own = {device.LoadStringEntry(NameKey(account), ""), device.LoadIntEntry(IconKey(account), 0)};
  const auto state = static_cast<NameState>(
      device.LoadIntEntry(StateKey(account), static_cast<int32_t>(NameState::Validated)));
  if (state >= NameState::NotFound && state <= NameState::Reset) _state = state;
  _remainingChanges = device.LoadIntEntry(ChangesKey(account), 0);
  OwnChanged.Raise();
}

void GamerIdProvider::KeepOnDevice() const {
  if (!MayKeepOnDevice()) return;
  const int64_t account = RunningGame::Current().AccountId();
  LocalDataManager& device = LocalDataManager::Instance();
  device.SaveSingleEntry(NameKey(account), _own.GamerId);
  device.SaveSingleEntry(IconKey(account), static_cast<int32_t>(_own.IconId));
  device.SaveSingleEntry(StateKey(account), static_cast<int32_t>(_state));
  device.SaveSingleEntry(ChangesKey(account), _remainingChanges);
}

void GamerIdProvider::ShowOwn(GamerInfo info) {
  _own = std::move(info);
  OwnChanged.Raise();
  EventDelegate::OnChatMissingInfoFetched();  // it stands in lists of players, too
}

Engine::Task<> GamerIdProvider::FetchMyGamerInfo() { co_await FetchState(); }

Engine::Task<std::optional<GamerIdProvider::NameState>> GamerIdProvider::FetchState() {
  Instance().TakeLastKnown();
  const auto request = Engine::New<OrvexNet::GetGamerId>();
  co_await request->Send();
  if (!request->HasPayloadData() || !IsValid()) co_return std::nullopt;
  const auto answer = request->Response();
  GamerIdProvider& self = Instance();
  self._own = {answer->ValidatedGamerId, answer->IconId};
  self._state = answer->Status;
  self._remainingChanges = answer->RemainingChanges;
  self._isTold = true;
  self.KeepOnDevice();
  self.OwnChanged.Raise();
  EventDelegate::OnChatMissingInfoFetched();
  co_return answer->Status;
}

Engine::Task<> GamerIdProvider::FetchUntilTold() {
  std::optional<Engine::Task<>>& asked = Instance()._asked;
  if (!asked || asked->IsDone())
    asked = AskUntilTold([] { return Instance().FetchMyGamerInfo(); },
                         [] { return !IsValid() || Instance()._isTold; });
  return *asked;
}

Engine::Task<GamerInfos> GamerIdProvider::GetGamerIds(std::vector<int64_t> accounts) const {
  GamerInfos infos;
  for (const auto& some : InBatches(accounts, OrvexNet::GetGamerIdsBody::MOST)) {
    const auto request = Engine::New<OrvexNet::GetGamerIds>();
    request->Body->AccountIds = some;
    const bool areKnown =
        std::ranges::all_of(some, [](int64_t account) { return Instance()._others.contains(account); });
    co_await request->Send(areKnown ? WithoutLine::Fails : WithoutLine::Waits);
    if (!IsValid()) break;
    GamerInfos& known = Instance()._others;
    if (request->HasPayloadData()) {
      for (const int64_t account : some) known[account] = {};
      for (const auto& entry : request->Response()->List)
        known[entry.AccountId] = {entry.ValidatedGamerId, entry.IconId};
    }
    for (const int64_t account : some)
      if (const auto info = known.find(account); info != known.end()) infos.insert(*info);
  }
  co_return infos;
}

Engine::Task<std::string> GamerIdProvider::GetPseudo(int64_t account) const {
  GamerInfos known = GetMyGamerInfo();
  if (!known.contains(account)) {
    known = co_await GetGamerIds(std::vector<int64_t>(1, account));
  }
  co_return known.contains(account) ? GetPseudoFromGamerId(known.at(account).GamerId) : "";
}

Engine::Task<ReportOutcome> GamerIdProvider::ReportName(Report report) {
  constexpr int32_t MOST = 3;
  GamerIdProvider& self = Instance();
  const int64_t now = NetworkTimer::GetServerTime();
  if (now > self._minuteBegan + Orvex::MS_PER_MINUTE) {
    self._minuteBegan = now;
    self._reportsInMinute = 0;
  }
  if (self._reportsInMinute >= MOST) co_return ReportOutcome::TooMany;
  self._reportsInMinute++;
  const auto request = Engine::New<OrvexNet::ReportGamerId>();
  OrvexNet::ReportGamerIdBody& body = *request->Body;
  // The service wants a sentence at least.
  if (static_cast<size_t>(Orvex::Utf16Length(report.Text)) < body.SHORTEST_INFO)
    report.Text = Orvex::Format("This is the description : {0}", report.Text);
  body.OffenderAccountId = report.Account;
  body.OffenderGamerId = std::move(report.GamerId);
  body.Category = std::move(report.Category);
  body.AdditionalInfo = Orvex::Utf16Prefix(report.Text, static_cast<int32_t>(body.LONGEST_INFO));
  co_await request->Send();
  const bool isReceived = request->HasPayloadData() &&
                          request->Response()->Result == OrvexNet::ReportGamerIdResponse::Outcome::Success;
  if (isReceived && IsValid()) Instance()._reported.insert(request->Body->OffenderAccountId);
  co_return isReceived ? ReportOutcome::Received : ReportOutcome::Failed;
}

// --- Another name

Engine::Task<NameOutcome> GamerIdProvider::ChangeName(std::string name, std::optional<int32_t> iconId) {
  using State = OrvexNet::ChangeGamerIdResponse::State;
  const GamerInfo before = Instance()._own;
  const bool isFirst = !Instance()._isTold || Instance()._state == NameState::NotFound;
  const int64_t icon = iconId ? *iconId : before.IconId;
  Instance().ShowOwn({name, icon});
  const auto request = Engine::New<OrvexNet::ChangeGamerId>();
  request->Body->Alias = std::move(name);
  request->Body->IconId = iconId;
  co_await request->Send();
  const auto answer = request->Continue() ? request->Response() : nullptr;
  const bool isAccepted = answer && (answer->Result == State::Created || answer->Result == State::Updated);
  if (IsValid()) Instance().ShowOwn(isAccepted ? GamerInfo{answer->GamerId, icon} : before);
  if (!answer) {
    if (isFirst || !IsValid()) co_return NameOutcome::NotConnected;
    co_return co_await LookWithoutAnswer(before.GamerId);
  }
  const State result = answer->Result;
  if (result == State::TooManyChanges || result == State::TooManyAliasRefused)
    co_return NameOutcome::TooManyChanges;
  if (result == State::Burnt) co_return NameOutcome::Taken;
  if (result == State::Forbidden) co_return NameOutcome::Refused;

  constexpr int32_t TRIES = 3;
  NameOutcome outcome = co_await WaitForDecision(TRIES);
  if (!IsValid()) co_return outcome;
  if (outcome == NameOutcome::Refused) Instance().ShowOwn(before);
  // Should the game end before he knows, the next start tells him.
  if (result == State::Updated) LocalDataManager::Instance().SaveSingleEntry(KeyOfLateName(), true);
  const std::optional<NameState> state = co_await FetchState();
  if (!IsValid()) co_return outcome;
  if (outcome == NameOutcome::Pending && state) outcome = OutcomeOf(*state);
  if (result == State::Updated && outcome != NameOutcome::Pending)
    LocalDataManager::Instance().SaveSingleEntry(KeyOfLateName(), false);
  if (result == State::Updated && outcome == NameOutcome::Accepted) UseRight();
  // The server has looked at an older one first. Another name that he had asked for is his, and has cost him a change. When he is
  // called as before, this one's turn comes.
  if (result != State::OtherChangePending || outcome == NameOutcome::Pending) co_return outcome;
  const std::string& present = Instance()._own.GamerId;
  const bool hasIt = Orvex::EqualsIgnoringCase(GetPseudoFromGamerId(present), request->Body->Alias);
  if (outcome == NameOutcome::Accepted && (hasIt || present != answer->GamerId)) co_return outcome;
  co_return co_await ChangeName(request->Body->Alias, iconId);
}

Engine::Task<bool> GamerIdProvider::HasLateNameCome() {
  if (!LocalDataManager::Instance().LoadBoolEntry(KeyOfLateName(), false)) co_return false;
  const NameOutcome outcome = co_await WaitForDecision(1);
  if (!IsValid() || (outcome != NameOutcome::Accepted && outcome != NameOutcome::Refused)) co_return false;
  LocalDataManager::Instance().DeleteStoredEntry(KeyOfLateName());
  if (outcome == NameOutcome::Accepted) UseRight();
  co_await Instance().FetchMyGamerInfo();
  co_return outcome == NameOutcome::Accepted;
}

// Of what the server has heard of: without a line, it stays pending.
Engine::Task<NameOutcome> GamerIdProvider::WaitForDecision(int32_t tries) {
  constexpr double SECONDS_BETWEEN = 2;
  for (int32_t i = 0; i < tries; i++) {
    if (i > 0) co_await Engine::Delay(SECONDS_BETWEEN);
    // Who looks at another window has no line until he is back.
    while (Engine::World::Current().IsPaused()) co_await Engine::Delay(SECONDS_BETWEEN);
    const auto request = Engine::New<OrvexNet::GetGamerIdChangeState>();
    co_await request->Send();
    if (!request->HasPayloadData()) continue;
    const NameOutcome outcome = OutcomeOf(request->Response()->Status);
    if (outcome != NameOutcome::Pending) co_return outcome;
  }
  co_return NameOutcome::Pending;
}

Engine::Task<bool> GamerIdProvider::ChangeIcon(int32_t iconId) {
  const GamerInfo before = Instance()._own;
  Instance().ShowOwn({before.GamerId, iconId});
  EventDelegate::OnPendingGamerIcon(iconId);
  const auto request = Engine::New<OrvexNet::ChangeGamerIdIconId>();
  request->Body->IconId = iconId;
  co_await request->Send();
  if (!IsValid()) co_return false;
  const bool isChanged = request->HasPayloadData() &&
                         request->Response()->Result == OrvexNet::ChangeGamerIdIconIdResponse::State::Updated;
  if (!isChanged) {
    Instance().ShowOwn({Instance()._own.GamerId, before.IconId});
    co_return false;
  }
  co_await Instance().FetchMyGamerInfo();
  co_return true;
}

Engine::Task<> GamerIdProvider::GiveNameIfMissing() {
  // On a slow line, the start-up's question may still be on its way. One who waits for it is enough.
  if (!Instance()._isTold) {
    if (std::exchange(Instance()._isAwaited, true)) co_return;
    co_await FetchUntilTold();
  }
  // What the device remembers may be older than his name.
  if (!IsValid() || !Instance()._isTold || Instance()._state != NameState::NotFound) co_return;
  AcquireSocialResource_Request right;
  right.ResourceId = SocialResource::RENAME;
  right.IsFree = true;
  Ask(right).Forget();
  Engine::Random& random = Engine::World::Current().Random;
  const auto icons = DataManager::Instance().GetLegacyPlayerIcons();
  std::optional<int32_t> icon;
  if (!icons.empty()) icon = icons[size_t(random.Range(0, int32_t(icons.size())))]->IconIndex;
  // The server may have shown him under a name so far: he keeps it.
  const std::string& shown = Instance()._own.GamerId;
  const std::string name = shown.empty() ? Orvex::Format("Trainer{0:0000000}", random.Range(0, 10'000'000))
                                         : GetPseudoFromGamerId(shown);
  // Without an answer, he may have it all the same.
  constexpr double PAUSE = 5;  // seconds
  while (IsValid() && Instance()._state == NameState::NotFound) {
    if (co_await ChangeName(name, icon) != NameOutcome::NotConnected) co_return;
    co_await Engine::Delay(PAUSE);
    if (!IsValid()) co_return;
    Instance()._isTold = false;
    co_await FetchUntilTold();
  }
}

}  // namespace Zal
