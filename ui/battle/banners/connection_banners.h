// Two banners over the whole battle: while the client plays what it has missed, and while the server doesn't answer. Neither
// is shown while the player is asked something.
#pragma once
#include <optional>

#include "ui/popups/popup.h"

namespace Zal {

// The popup of either. Nobody can close it but those below.
class ConnectionPopup : public Popup {
 public:
  void Describe(Fields& fields) override { fields("_message", _message); }

 protected:
  explicit ConnectionPopup(const char* textKey) : _textKey(textKey) {}
  void OnEnabled() override;

 private:
  const char* const _textKey;
  Ref<Text> _message;
};
class BannerCatchingUp : public ConnectionPopup {
 public:
  static constexpr std::string_view POPUP_ID = "BannerCatchingUp";
  BannerCatchingUp() : ConnectionPopup("IDS_BATTLE_CATCHING_UP") {}
};
class BannerReconnect : public ConnectionPopup {
 public:
  static constexpr std::string_view POPUP_ID = "BannerReconnect";
  BannerReconnect() : ConnectionPopup("IDS_BATTLE_RECONNECTING") {}
};

// Opens and closes a popup, also when it is told to close it before it is there.
class PopupSwitch {
 public:
  explicit PopupSwitch(std::string_view popupId) : _popupId(popupId) {}
  ~PopupSwitch() { Close(); }
  void Open();
  void Close();

 private:
  const std::string_view _popupId;
  // Shared with what the popup manager calls when the popup is there.
  std::shared_ptr<bool> _isWanted = std::make_shared<bool>(false);
};

class CatchingUpBanner : public Engine::Component {
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void Open();
  void Finish();

  PopupSwitch _popup{BannerCatchingUp::POPUP_ID};
  bool _isWaitingForResolution = false;
  bool _isOpen = false;
};

class ConnectionBanner : public Engine::Component {
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  PopupSwitch _popup{BannerReconnect::POPUP_ID};
  std::optional<double> _waitingSince;  // none when nothing is awaited
};

}  // namespace Zal
