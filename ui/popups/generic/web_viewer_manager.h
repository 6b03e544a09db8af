// Shows the page that EventDelegate::OpenWebLink names. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "events/shell_events.h"
#include "ui/popups/generic/popup_web_link.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

class WebViewerManager : public ComponentSingleton<WebViewerManager> {
 private:
  void OnEnabled() override {
    _listeners.Add(EventDelegate::OpenWebLink, [](const Engine::Ptr<Parameters>& page) {
      PopupManager::Instance().Show(PopupWebLink::POPUP_ID, page);
    });
  }
  void OnDisabled() override { _listeners.Clear(); }

  Engine::Listeners _listeners;
};

}  // namespace Zal
