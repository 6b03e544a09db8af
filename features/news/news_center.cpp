#include "features/news/news_center.h"

#include <algorithm>
#include <tuple>

#include "commands/framework/ask.h"
#include "commands/news/news_commands.h"
#include "commands/returning/welcome_back_save.h"
#include "content/bundles/asset_load_chain.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"
#include "session/player/read_events.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

// Some are only for those who come back after a long time.
enum class Audience { WhoMissedNews, WhoHasForgotten, Everybody };
Audience AudienceOf(const NewsCenterBaseEvent& news) {
  if (dynamic_cast<const NewsCenterWelcomeBackRecapEvent*>(&news)) return Audience::WhoMissedNews;
  if (dynamic_cast<const NewsCenterWelcomeBackGuideEvent*>(&news)) return Audience::WhoHasForgotten;
  return Audience::Everybody;
}

bool IsForPlayer(const NewsCenterBaseEvent& news) {
  const Audience audience = AudienceOf(news);
  if (audience == Audience::Everybody) return true;
  const bool isRecap = audience == Audience::WhoMissedNews;
  return PlayerSave::Instance().Get<WelcomeBackSave>().Welcomes(
      isRecap ? WelcomeBackSave::NEWS_RECAP : WelcomeBackSave::NEWS_GUIDE, news.TrackingId);
}

bool ComesBefore(const Ptr<NewsCenterBaseEvent>& a, const Ptr<NewsCenterBaseEvent>& b) {
  const auto key = [](const NewsCenterBaseEvent& news) {
    return std::tuple(news.IsNewsRead(), AudienceOf(news), -news.Actual.UtcBeginAt.Ticks(),
                      news.Actual.UtcEndAt.Ticks());
  };
  return key(*a) < key(*b);
}

}  // namespace

void NewsCenter::OnEnabled() {
  LiveEvents<NewsCenterBaseEvent>::Follow(_listeners, [this] { DispatchNotifications(); });
  _listeners.Add(GetWorld().Get<LiveEventNews>().Changed, [this](const auto&) { KeepTemplates(); });
}

void NewsCenter::OnDisabled() {
  if (_templates) _templates->Dispose();
  _templates = nullptr;
}

// They are ready whenever somebody opens the news.
void NewsCenter::KeepTemplates() {
  if (_templates || !AssetBundleManager::IsValid()) return;
  AssetLoadChain::Create()
      ->BindToComponent(Engine::Ref(*this))
      ->SetAssetBundleContext("global")
      ->WhenContextLoaded([this](const auto& context) { _templates = context; })
      ->Run();
}

NewsList NewsCenter::GetNews() const {
  NewsList all = LiveEvents<NewsCenterBaseEvent>::Running();
  std::erase_if(all, [](const auto& news) { return !IsForPlayer(*news) || !news->IsValid(); });
  for (const UnlockNews& feature : UnlockManager::Instance().GetNewsFromUnlockedFeatures()) {
    if (const auto news = ReadUnlockNews(feature)) all.push_back(news);
  }
  std::ranges::stable_sort(all, &ComesBefore);
  return all;
}

void NewsCenter::MarkAsRead(const NewsCenterBaseEvent& news) {
  if (news.TrackingId.empty() || news.IsNewsRead()) return;
  MarkEventsAsRead({news.TrackingId});
  CallToActionHelper::RemoveNewsCenterBaseEventNotification(news.TrackingId);
}

void NewsCenter::TellThatHeLooks() {
  CallToActionHelper::ClearCategory(CallToActionId::NewsCenter);
  if (Navigation_Persistent_Datas::Instance().LastVisitNewsTabChanged())
    Ask(UpdateSeenNewsTimestamp_Request()).Forget();
}

void NewsCenter::DispatchNotifications() {
  CallToActionHelper::ClearCategory(CallToActionId::NewsCenter);
  CallToActionHelper::ClearCategory(CallToActionId::NewsCenter2);
  for (const auto& news : GetNews()) {
    if (news->TrackingId.empty() || news->IsNewsRead()) continue;
    CallToActionHelper::DispatchNewsCenterBaseEventNotification(news->TrackingId);
    CallToActionHelper::DispatchNewsCenterItem(*news);
  }
}

}  // namespace Zal
