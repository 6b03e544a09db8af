#include "features/sanctuaries/shared/shared_sanctuary_manager.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/map/sanctuary_config.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/shared/shared_sanctuary_save_content.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

bool ComesBefore(const Ptr<SharedSanctuaryData>& one, const Ptr<SharedSanctuaryData>& other) {
  const int32_t level = SanctuaryManager::GetSanctuaryLevel(one->Sanctuary),
                otherLevel = SanctuaryManager::GetSanctuaryLevel(other->Sanctuary);
  return level != otherLevel ? level > otherLevel : one->TimestampEnd < other->TimestampEnd;
}

bool IsShared(const GuildSharedSanctuary& shared) {
  return shared.TimestampEndSharing > NetworkTimer::GetServerTime();
}

}  // namespace

void SharedSanctuaryManager::OnCreated() {
  _listeners.Add(EventDelegate::BatchStorageReceivedEvent, this, &SharedSanctuaryManager::OnBatchReceived);
  _listeners.Add(EventDelegate::StorageReceivedEvent, this, &SharedSanctuaryManager::OnReceived);
  _listeners.Add(EventDelegate::UpdateSharedSanctuaryEvent,
                 [this](const Ptr<GuildSharedSanctuaryList>& list) {
                   if (!list) return;
                   _sharedSanctuariesId = list;
                   RequestForSanctuariesObject();
                   RefreshCallToAction();
                 });
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &SharedSanctuaryManager::OnGuildChanged);
}

void SharedSanctuaryManager::OnGuildChanged() {
  const int64_t guildId = GuildProvider::Instance().GuildId();
  if (std::exchange(_guildId, guildId) == guildId) return;
  _asking.Stop();
  Reset();
  if (guildId != 0) _asking = Start(AskAgainAndAgain());
}

// The server tells what is new by itself; this finds out what it couldn't tell.
Engine::Routine SharedSanctuaryManager::AskAgainAndAgain() {
  while (const auto settings = GetConfiguration<SanctuaryConfig>()) {
    if (settings->SharingIsEnabled) Ask(GetSharedSanctuaryList_Request()).Forget();
    co_await Engine::Seconds(static_cast<float>(settings->RefreshSharingList));
  }
}

void SharedSanctuaryManager::RequestForSanctuariesObject() {
  std::vector<std::string> ids;
  const auto& all = _sharedSanctuariesId->Sanctuaries;
  for (size_t i = 0; i < std::min(all.size(), BATCH_STORAGE_REQUEST_MAX_SIZE); i++) {
    if (IsShared(*all[i])) ids.push_back(std::to_string(all[i]->StorageId));
  }
  if (ids.empty()) {
    _sharedSanctuaryData.clear();
    return EventDelegate::FireSharedSanctuaryUpdateDisplay({});
  }
  EventDelegate::FireShowLoadingSharedSanctuaries(true);
  SanctuaryManager::Instance().RequestSanctuaries(Orvex::Join(ids, ","));
}

void SharedSanctuaryManager::OnBatchReceived(const std::vector<Ptr<SanctuaryObject>>& sanctuaries,
                                             bool isOk) {
  if (isOk) {
    _sharedSanctuaryData.clear();
    for (const auto& sanctuary : sanctuaries) Take(sanctuary);
    Show();
  }
  EventDelegate::FireShowLoadingSharedSanctuaries(false);
}

void SharedSanctuaryManager::OnReceived(const Ptr<SanctuaryObject>& sanctuary, bool isOk) {
  if (!sanctuary) return EventDelegate::FireShowLoadingSharedSanctuaries(false);
  if (!isOk) return;
  Take(sanctuary);
  Show();
}

void SharedSanctuaryManager::Take(const Ptr<SanctuaryObject>& sanctuary) {
  std::erase_if(_sharedSanctuaryData, [&sanctuary](const Ptr<SharedSanctuaryData>& known) {
    return known->Sanctuary->PointId() == sanctuary->PointId();
  });
  for (const auto& shared : _sharedSanctuariesId->Sanctuaries) {
    if (shared->PointId() != sanctuary->PointId() || !IsShared(*shared)) continue;
    const auto data = New<SharedSanctuaryData>();
    data->Sanctuary = sanctuary;
    data->AccountId = shared->AccountIdSharer;
    data->TimestampEnd = shared->TimestampEndSharing;
    _sharedSanctuaryData.push_back(data);
    return;
  }
}

void SharedSanctuaryManager::Show() {
  std::ranges::stable_sort(_sharedSanctuaryData, &ComesBefore);
  EventDelegate::FireSharedSanctuaryUpdateDisplay(_sharedSanctuaryData);
}

// The server says when one is shared, not when that has ended.
void SharedSanctuaryManager::OnFrame() {
  const auto hasEnded = [](const auto& badge) { return badge.second <= NetworkTimer::GetServerTime(); };
  if (std::ranges::any_of(_badges, hasEnded)) RefreshCallToAction();
}

void SharedSanctuaryManager::RefreshCallToAction() {
  const auto former = std::exchange(_badges, {});
  const auto seen = SharedSanctuarySaveContent::GetSeenSanctuaries();
  const int64_t own = RunningGame::Current().AccountId();
  for (const auto& shared : _sharedSanctuariesId->Sanctuaries) {
    const bool isSeen = std::ranges::any_of(seen, [&](const auto& entry) {
      return entry.AccountId == own && entry.PointId == shared->PointId();
    });
    if (isSeen || !IsShared(*shared) || shared->AccountIdSharer == own) continue;
    _badges[shared->PointId()] = shared->TimestampEndSharing;
    CallToActionHelper::DispatchSharedSanctuary(shared->PointId());
  }
  for (const auto& [place, end] : former)
    if (!_badges.contains(place)) CallToActionHelper::ClearMessage(place);
}

void SharedSanctuaryManager::Reset() {
  _sharedSanctuariesId = New<GuildSharedSanctuaryList>();
  _sharedSanctuaryData.clear();
  CallToActionHelper::ClearCategory(CallToActionId::SharedSanctuary);
  EventDelegate::FireSharedSanctuaryUpdateDisplay({});
}

}  // namespace Zal
