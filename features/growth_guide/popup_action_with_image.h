// Explains something with a picture of the content network, and offers to go on from there. The player may also leave it.
#pragma once
#include "core/params/parameter_key.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/widgets/previews/news_picture.h"

namespace Zal {

class PopupActionWithImage : public PopupTwoActionWithBack {
 public:
  static constexpr std::string_view POPUP_ID = "PopupActionWithImage";
  // Besides those of PopupTwoActionWithBack
  static constexpr Key<std::string> IMAGE = "Image";  // the picture's path

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<NewsPicture> _banner;
};

}  // namespace Zal
