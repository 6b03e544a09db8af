#include "features/growth_guide/popup_action_with_image.h"

namespace Zal {

namespace {
constexpr float WIDTH = 800;
}

void PopupActionWithImage::Describe(Fields& fields) {
  fields("_banner", _banner);
  PopupTwoActionWithBack::Describe(fields);
}

void PopupActionWithImage::ArrangeTemplate() {
  PopupTwoActionWithBack::ArrangeTemplate();
  _banner->FitWidth(WIDTH);
}

void PopupActionWithImage::SetPopupParameters(const Parameters& parameters) {
  PopupTwoActionWithBack::SetPopupParameters(parameters);
  _banner->ShowPicture(parameters.getParam(IMAGE));
}

}  // namespace Zal
