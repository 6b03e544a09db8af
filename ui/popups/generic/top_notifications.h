// Banners above the tabs at the foot of the screen: a picture and a line, such as of a new achievement. One at a
// time, in the order in which they came, and never while the player fights or catches. Those that waited for five
// minutes are dropped, and so are all that wait when five have been shown in quick succession. Main thread only.
//
//   ToasterTopNotificationQueue::Instance().AddToQueue({Localize("IDS_ACH_UNLOCKED"), icon});
//
// For short messages about what the player just did, there is ui/widgets/toaster.h.
#pragma once
#include <deque>

#include "core/singleton/component_singleton.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"

namespace Zal {

struct TopNotificationInfo {
  std::string ToasterText;
  Engine::Ptr<Engine::Sprite> Sprite;   // needed
  std::function<void()> WhenSeen = {};  // once the banner has gone
};

// One banner. It comes, stays for a moment, and goes.
class QueueableTopNotification : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  void Show(const TopNotificationInfo& notification);

 private:
  void OnCreated() override;
  Engine::Routine ComeAndGo(std::function<void()> whenSeen);

  Engine::Ref<Engine::GradientImage> _banner;
  Engine::Ref<Engine::Image> _toasterImage;
  Engine::Ref<Engine::Text> _toasterText;
};

class ToasterTopNotificationQueue : public ComponentSingleton<ToasterTopNotificationQueue> {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void AddToQueue(TopNotificationInfo notification);

 private:
  struct Waiting {
    TopNotificationInfo Notification;
    double Since = 0;
  };

  void OnEnabled() override;
  void OnDisabled() override;
  void ToasterCompletedShowNext();
  void ShowNextNotification();
  static bool CanShow();

  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Template<QueueableTopNotification> _toaster;
  std::deque<Waiting> _notifications;
  bool _isNotifActive = false;
  int32_t _toasterCounterInARow = 0;
  double _lastNotifTime = 0;
};

}  // namespace Zal
