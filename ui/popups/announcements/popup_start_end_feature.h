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
  static constexpr Key<std::string> TITLE = "Title", BODY = "Body";
  static constexpr Key<std::optional<AssetIdentifier>> IMAGE_ID = "ImageId";
  static constexpr Key<std::string> IMAGE_PATH = "ImagePath";  // instead, on the content network
  static constexpr Key<int64_t> TIMER = "Timer";               // milliseconds
  static constexpr Key<std::string> ACTION = "Action";         // the button's text
  static constexpr Key<Callback<>> ACTION_CALLBACK = "ActionCallback";
  // The same for another button; none without them.
  static constexpr Key<std::string> ACTION_2 = "Action2";
  static constexpr Key<Callback<>> ACTION_2_CALLBACK = "Action2Callback";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void SetAction(const Ref<Button>& button, const Parameters& parameters, const Key<std::string>& text,
                 const Key<Callback<>>& callback);

  Ref<Text> _title;
  Ref<NewsPicture> _picture;
  Ref<Text> _body;
  Ref<Timer> _timerText;
  Ref<Button> _actionButton, _secondButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
