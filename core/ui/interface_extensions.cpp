/*
 * Small helpers that work directly on the scene object, image, fitter or rectangle they are given
 * and keep nothing themselves.
 */
#include "core/ui/interface_extensions.h"

#include "core/logging/log_wrapper.h"
#include "engine/interface/image.h"
#include "engine/interface/rect_transform.h"
#include "engine/interface/size_fitter.h"
#include "engine/scene/world.h"

namespace Zal {

void TransformExtension::DestroyAllChildren(Engine::SceneObject& root) {
  // Counting down keeps the remaining indices valid even if a child leaves the list at once.
  // Without children the test fails before the body runs.
  for (size_t last = root.ChildCount(); last-- > 0;) root.GetWorld().Destroy(root.Child(last));
}

void ImageExtension::SetAlpha(const Engine::Ref<Engine::Image>& image, float value) {
  if (image) {
    image->SetAlpha(value);
  } else {
    LogWrapper::LogError("Image is null, cannot set the alpha of the image");
  }
}

void ContentSizeFitterExtension::Refresh(Engine::SizeFitter& fitter) {
  // Switching it off and on again makes the fitter start over. It ends up enabled even if it was
  // disabled before.
  fitter.SetEnabled(false);
  fitter.SetEnabled(true);
}

void RectTransformExtensions::SetLeft(Engine::RectTransform& rectangle, float left) {
  // An offset holds two edges, so the other coordinate is read and written back unchanged.
  rectangle.SetOffsetMin({left, rectangle.OffsetMin().Y});
}
void RectTransformExtensions::SetRight(Engine::RectTransform& rectangle, float right) {
  // The upper offset counts outwards, hence the minus: 10 inwards from the right is stored as -10.
  rectangle.SetOffsetMax({-right, rectangle.OffsetMax().Y});
}
void RectTransformExtensions::SetTop(Engine::RectTransform& rectangle, float top) {
  rectangle.SetOffsetMax({rectangle.OffsetMax().X, -top});
}
void RectTransformExtensions::SetBottom(Engine::RectTransform& rectangle, float bottom) {
  rectangle.SetOffsetMin({rectangle.OffsetMin().X, bottom});
}

}  // namespace Zal
