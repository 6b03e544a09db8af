// Popups about the device's position: what it is good for, how it is switched on, and that it is missing.
#pragma once
#include "map/forward.h"
#include "ui/popups/popup.h"

namespace Zal {

// Explains what the game wants to know before the device asks. Whoever shows it closes it.
class GpsIntroductionPopup : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGpsIntroduction";
  static constexpr Key<std::string> BODY_KEY = "Body", TITLE_KEY = "Title", DONE_KEY = "Done";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Event<> Done;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFirstFrame() override;

 private:
  Ref<Text> _title;
  Ref<Text> _body;
  Ref<Button> _continueButton;
};

// What popups with a title, a sentence and one thing to do have in common.
class GpsPopup : public Popup {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  // The keys of the title, the sentence and the button's label.
  virtual std::array<const char*, 3> Texts() const = 0;
  virtual void Act() = 0;
  const Ref<Button>& ActionButton() const { return _actionButton; }

 private:
  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _actionButton;
  Ref<Button> _closeButton;
};

// Leads to the device's settings.
class GpsDeepLinkPopup : public GpsPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGpsDeepLink";

 protected:
  std::array<const char*, 3> Texts() const override;
  void Act() override;
};

// Asks players without GPS to switch it on.
class GpsActivatePopup : public GpsPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTurnOnGPS";

 protected:
  std::array<const char*, 3> Texts() const override;
  void Act() override;
};

// Asks for the permission, or leads those who have refused to the settings. It closes by itself once the player has given
// it, wherever he did.
class PopupGpsDisconnected : public GpsPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGpsDisconnected";
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  std::array<const char*, 3> Texts() const override;
  void Act() override;
  void OnEnabled() override;
  void OnFrame() override;

 private:
  Ref<Button> _elsewhereButton;  // to the device's settings
  Ref<Button> _supportButton;    // to those who help players
};

// Tells what a far place of a partner is.
class MapObjectOutOfRangePopup : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMapObjectOutOfRange";
  static constexpr Key<std::string> TITLE_KEY = "MoTitle", ADDRESS_KEY = "PointAdress";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  Ref<Text> _titleText;
  Ref<Text> _adresseText;
  Ref<Button> _closeButton;
};

}  // namespace Zal
