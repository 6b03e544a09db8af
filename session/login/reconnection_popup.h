// The base of popups about a lost session: one button that tries again, and a wheel while that runs. The back button
// doesn't close the popup, and it can be used whoever blocks the game's input meanwhile. What the button asks for is
// done by the login manager.
#pragma once
#include "engine/interface/image.h"
#include "events/network_error_popup_type.h"
#include "ui/popups/popup.h"

namespace Zal {

class ReconnectionPopup : public Popup {
 public:
  static constexpr Key<bool> RELOAD_GAME_KEY = "ReloadGame";  // load the whole game anew

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnFrame() override;

  // In the player's present language.
  virtual void ShowTexts() = 0;
  void SetTexts(const std::string& title, const std::string& body, const std::string& button);
  // The popup becomes one about a reload.
  virtual void OnReload(const Parameters& parameters);
  // At once: the login may have to tell him something else in the same frame.
  void OnIsBack() { ClosePopup(), Owner().SetActive(false); }

  NetworkErrorPopupType _popupType = NetworkErrorPopupType::Basic;
  bool _reloadGame = false;

 private:
  void Reconnect();
  void OnFailed() { _hasFailed = true; }
  void SetBusy(bool isBusy);

  Ref<Text> _title;
  Ref<Text> _body;
  Ref<Button> _button;
  Ref<Engine::Image> _spinningWheel;
  bool _hasFailed = false;
  // When the button may be used again at the earliest; in seconds of real time.
  double _busyUntil = 0;
};

}  // namespace Zal
