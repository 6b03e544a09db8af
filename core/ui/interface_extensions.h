// Small operations on interface elements.
#pragma once
#include "engine/interface/forward.h"
#include "engine/scene/ref.h"
#include "engine/scene/scene_object.h"

namespace Zal {

struct TransformExtension {
  // From the last one to the first.
  static void DestroyAllChildren(Engine::SceneObject& root);
};

struct ImageExtension {
  // A missing image is logged, and changes nothing.
  static void SetAlpha(const Engine::Ref<Engine::Image>& image, float value);
};

struct ContentSizeFitterExtension {
  // Makes the element as big as its present content at once.
  static void Refresh(Engine::SizeFitter& fitter);
};

// The distance of one edge from its anchor, counted inwards. The other edges stay.
struct RectTransformExtensions {
  static void SetLeft(Engine::RectTransform& rectangle, float left);
  static void SetRight(Engine::RectTransform& rectangle, float right);
  static void SetTop(Engine::RectTransform& rectangle, float top);
  static void SetBottom(Engine::RectTransform& rectangle, float bottom);
};

}  // namespace Zal
