// Small components that fit a part of a screen to what surrounds it.
#pragma once
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/raw_image.h"
#include "engine/rendering/camera.h"

namespace Zal {

// As big as a share of a canvas.
class AspectRatioResizer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  float WidthPercentage = 100, HeightPercentage = 100;
  // The one above it, unless another is set.
  Engine::Ref<Engine::Canvas> Canvas;

 private:
  void OnFirstFrame() override;
};

// Lifts a form while the device's keyboard covers a part of the screen, so far that the field that is being
// filled can be seen.
class KeyboardOffset : public Engine::Component {
 public:
  struct FocusOffset {
    void Describe(Engine::Fields& fields);
    Engine::Ref<Engine::InputField> Input;
    float HeightOffset = 0;  // where the form stands then, not how far it moves
  };
  void Describe(Engine::Fields& fields) override;
  // What moves; this object itself, unless another is set.
  Engine::Ref<Engine::SceneObject> Root;
  std::vector<FocusOffset> Inputs;
  float GlobalHeightOffset = 0;  // for all other fields

 private:
  void OnFirstFrame() override;
  void OnFrame() override;
  Engine::Vector3 _original;
  bool _rootIsOffset = false;
};

// Keeps the border of a sliced image in proportion when its rectangle changes from the size that it has at
// first.
class PixelPerUnitScaler : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  bool ScalesMargins = false;
  void Snapshot();
  void AdjustPixelPerUnitMultiplier();

 private:
  void OnCreated() override { Snapshot(); }
  void OnLateFrame() override;
  Engine::Ref<Engine::Image> _affectedImage;
  Engine::Vector2 _originalSize, _originalOffsetMin, _originalOffsetMax, _adjustedSize;
  float _originalMultiplier = 1;
};

// Shows the world as a camera sees it at one moment: a still, grey background for what comes before it.
class RenderFrameToTexture : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  // In pixels; as many as the interface has units without it.
  int32_t CustomWidth = 0, CustomHeight = 0;
  void SetCamera(const Engine::Ref<Engine::Camera>& camera) { _cameraToRender = camera; }
  void RenderCurrentFrameToTexture();
  void SetImageActive(bool isActive) { _rawImage->SetEnabled(isActive); }

 private:
  void OnEnabled() override { SetImageActive(_rawImage->Texture != nullptr); }
  void OnDisabled() override { SetImageActive(false); }
  Engine::Ref<Engine::Camera> _cameraToRender;
  Engine::Ref<Engine::RawImage> _rawImage;
};

}  // namespace Zal
