// Which news there are for the player: live events, and what opens with his level. Keeps the badges of those that he hasn't
// read. There once, and in every scene.
#pragma once
#include "content/bundles/asset_bundle_context.h"
#include "core/singleton/component_singleton.h"
#include "features/news/news_events.h"

namespace Zal {

class NewsCenter : public ComponentSingleton<NewsCenter> {
 public:
  // In the order in which they are read: new ones first.
  NewsList GetNews() const;
  // On the server, too.
  void MarkAsRead(const NewsCenterBaseEvent& news);
  // The player looks at the list: the map has no badge any more for what is in it now, here and on his other devices.
  static void TellThatHeLooks();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void KeepTemplates();
  void DispatchNotifications();

  AssetBundleContext::Context _templates;  // of what news are made of
};

}  // namespace Zal
