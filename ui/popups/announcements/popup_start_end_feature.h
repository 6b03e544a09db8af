// Tells that a feature begins or ends, with a picture, the time that is left, and a button that leads there. When
// the time is over, the popup closes by itself. Its end is told as EventDelegate::StartEndPopupClosedEvent.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupStartEndFeature : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupStartEndFeature";
  static constexpr std::string_view TITLE = "Title", BODY = "Body";  // texts
  static constexpr std::string_view IMAGE_ID = "ImageId";            // std::optional<AssetIdentifier>
  static constexpr std::string_view IMAGE_PATH = "ImagePath";  // instead: std::string, on the content network
  static constexpr std::string_view TIMER = "Timer";           // int64_t, milliseconds
  static constexpr std::string_view ACTION = "Action";         // the button's text
  static constexpr std::string_view ACTION_CALLBACK = "ActionCallback";  // Callback<>
  // The same for another button; none without them.
  static constexpr std::string_view ACTION_2 = "Action2", ACTION_2_CALLBACK = "Action2Callback";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void SetAction(const Ref<Button>& button, const Parameters& parameters, std::string_view text,
                 std::string_view callback);

  Ref<Text> _title;
  Ref<NewsPicture> _picture;
  Ref<Text> _body;
  Ref<Timer> _timerText;
  Ref<Button> _actionButton, _secondButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
