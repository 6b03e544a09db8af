#include "ui/popups/generic/top_notifications.h"

#include "core/tween/animate.h"
#include "engine/interface/layout_group.h"
#include "events/shell_events.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

constexpr int32_t MOST_IN_A_ROW = 5;
// In seconds.
constexpr double ROW_ENDS_AFTER = 60, EXPIRES_AFTER = 300;
constexpr float SLIDING_TIME = 0.3f, TIME_TO_READ = 3;

constexpr Engine::Vector2 BANNER_SIZE{740, 150};
constexpr float ICON_SIDE = 110, MARGIN = 24;
// Of its lower edge, from the foot of the screen: above the tabs, and above messages that come at the same time.
constexpr float HIDDEN_Y = -BANNER_SIZE.Y, SHOWN_Y = 400;

}  // namespace

// --- One banner

void QueueableTopNotification::Describe(Engine::Fields& fields) {
  fields("_banner", _banner, Engine::OnSameObject{});
  fields("_toasterImage", _toasterImage);
  fields("_toasterText", _toasterText);
}

void QueueableTopNotification::OnCreated() {
  _banner->Colour = Engine::Hex(0x10233D, 0.96f);
  _banner->IsRaycastTarget = false;
  RectOf(*this).SetAnchors({0.5f, 0}, {0.5f, 0});
  RectOf(*this).SetPivot({0.5f, 0});
  RectOf(*this).SetSize(BANNER_SIZE);
  _toasterImage->PreservesAspect = true;
  RectOf(*_toasterImage).SetAnchors({0, 0.5f}, {0, 0.5f});
  RectOf(*_toasterImage).SetSize({ICON_SIDE, ICON_SIDE});
  RectOf(*_toasterImage).SetAnchoredPosition({MARGIN + ICON_SIDE / 2, 0});
  _toasterText->Alignment = Engine::TextAlignment::Left;
  RectOf(*_toasterText).SetAnchors({0, 0}, {1, 1});
  RectOf(*_toasterText).SetOffsetMin({2 * MARGIN + ICON_SIDE, MARGIN / 2});
  RectOf(*_toasterText).SetOffsetMax({-MARGIN, -MARGIN / 2});
}

void QueueableTopNotification::Show(const TopNotificationInfo& notification) {
  _toasterText->SetText(notification.ToasterText);
  _toasterImage->Sprite = notification.Sprite;
  Start(ComeAndGo(notification.WhenSeen));
}

Engine::Routine QueueableTopNotification::ComeAndGo(std::function<void()> whenSeen) {
  const std::function<void(float)> come = [this](float progress) {
    RectOf(*this).SetAnchoredY(HIDDEN_Y + (SHOWN_Y - HIDDEN_Y) * progress);
  };
  const std::function<void(float)> go = [come](float progress) { come(1 - progress); };
  co_await Animate(SLIDING_TIME, Easing::QuadEaseOut, come);
  co_await Engine::Seconds(TIME_TO_READ);
  co_await Animate(SLIDING_TIME, Easing::QuadEaseIn, go);
  GetWorld().Destroy(Owner());
  if (whenSeen) whenSeen();
  EventDelegate::FireToasterTopNotificationCompleted();
}

// --- The queue

void ToasterTopNotificationQueue::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_toaster", _toaster);
}

void ToasterTopNotificationQueue::ArrangeTemplate() {
  _canvas->SetSortingLayer("Error");
  _canvas->SortingOrder = 1;  // so that it shares no room with toasters
}

void ToasterTopNotificationQueue::OnEnabled() {
  _listeners.Add(EventDelegate::OnToasterTopNotificationCompleted, this,
                 &ToasterTopNotificationQueue::ToasterCompletedShowNext);
  _listeners.Add(EventDelegate::OnLoadingScreenCompleted, this,
                 &ToasterTopNotificationQueue::ShowNextNotification);
}

void ToasterTopNotificationQueue::OnDisabled() { _notifications.clear(); }

void ToasterTopNotificationQueue::AddToQueue(TopNotificationInfo notification) {
  if (!notification.Sprite) {
    return LogWrapper::LogError("Top notification was not added due to incomplete fields");
  }
  _notifications.push_back({std::move(notification), GetWorld().Clock.UnscaledTime()});
  ShowNextNotification();
}

void ToasterTopNotificationQueue::ToasterCompletedShowNext() {
  _isNotifActive = false;
  ShowNextNotification();
}

bool ToasterTopNotificationQueue::CanShow() {
  if (LoadingScreenManager::IsValid() && LoadingScreenManager::Instance().IsLoadingScreenActive())
    return false;
  if (!GameStateController::IsValid()) return true;
  switch (GameStateController::Instance().GetState()) {
    case GameState::Drone:
    case GameState::Battle:
    case GameState::Sanctuary:
    case GameState::IotDrone:
      return false;
    default:
      return true;
  }
}

void ToasterTopNotificationQueue::ShowNextNotification() {
  const double now = GetWorld().Clock.UnscaledTime();
  const auto hasExpired = [now](const Waiting& waiting) { return now - waiting.Since >= EXPIRES_AFTER; };
  if (_isNotifActive || !CanShow()) return;
  if (std::erase_if(_notifications, hasExpired) > 0) LogWrapper::Log("Old notifications are dropped.");
  if (_notifications.empty()) return;
  if (now - _lastNotifTime >= ROW_ENDS_AFTER) _toasterCounterInARow = 0;
  if (_toasterCounterInARow >= MOST_IN_A_ROW) {
    LogWrapper::Log("Top Toaster Limit reached, clearing every notif until reset");
    return _notifications.clear();
  }
  const TopNotificationInfo next = std::move(_notifications.front().Notification);
  _notifications.pop_front();
  _isNotifActive = true;
  _lastNotifTime = now;
  _toasterCounterInARow++;
  Engine::Instantiate(_toaster, &Owner()).Show(next);
}

}  // namespace Zal
