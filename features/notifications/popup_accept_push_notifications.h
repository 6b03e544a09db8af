// Asks the player whether his device may remind him of what is ready in the game.
#pragma once
#include "ui/main_menu/main_menu_step.h"
#include "ui/popups/popup.h"
#include "ui/widgets/conditional_action.h"

namespace Zal {

class PopupAcceptPushNotifications : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAcceptPushNotifications";

  // Asks who gets none: because he was never asked, or because he had declined, unless that was lately.
  static void AskAgain();
  static bool IsNeeded();

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title, _message;
  Ref<Button> _acceptButton, _laterButton;
};

// Before a visit to friends and alliances, who may call him while he is away: until he accepts, but not when he has said lately
// that he doesn't want that now. Leads there, whatever he answers.
class PopupForcePushNotifications : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupForcePushNotifications";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title, _message;
  Ref<Button> _acceptButton, _laterButton;
};

// For who has refused his device's reminders and looks for them now: only its settings can change that.
class PopupEnableOsNotifications : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupEnableOsNotifications";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title, _message;
  Ref<Button> _acceptButton, _closeButton;
};

// On the tab that leads to them: asks when he may be asked, and no rewards wait for him.
class NotificationShownConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
  void Execute() override;
};

// After a raid, since friends may invite him to others. Once on this device.
class RequestNotificationPermissionState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
