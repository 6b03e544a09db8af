// Small components that turn images, load their pictures, or move and change the textures of materials.
#pragma once
#include "engine/interface/image.h"
#include "engine/rendering/material.h"
#include "engine/rendering/sprite.h"

namespace Zal {

// Turns an image at a constant speed.
class RotateImageUI : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  float Speed = 1;  // degrees per second, against the clock

 private:
  void OnFrame() override;
  Engine::Ref<Engine::Image> _target;
};

// Shows a picture from a content bundle.
class ImageLoader : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string AssetBundleName, ImageName;

 private:
  void OnEnabled() override;
  Engine::Ref<Engine::Image> _target;
};

// Changes a texture of a material with the time that an animation sets, from 0 to 1.
class IFL : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  float Time = 0;
  std::vector<Engine::Ptr<Engine::Texture>> Frames;
  std::string TargetTextureSlotName{Engine::Material::MAIN_TEXTURE};
  Engine::Ptr<Engine::Material> TargetMaterial;

 private:
  void OnFrame() override;
  int32_t _lastFrame = -1;
};

// Lets textures of a graphic's material run past, on a copy of the material that is the graphic's own.
class ScrollMultiMaterialTexture : public Engine::Component {
 public:
  struct TextureScrollInfo {
    void Describe(Engine::Fields& fields);
    // Nothing for a texture that the material doesn't have.
    void UpdateOffset(Engine::Material& material, double time) const;

    std::string TextureSlotName{Engine::Material::MAIN_TEXTURE};
    bool ScrollsX = false, ScrollsY = false;
    float ScrollSpeedX = 0.5f, ScrollSpeedY = 0.5f;  // textures per second
  };
  void Describe(Engine::Fields& fields) override;
  std::vector<TextureScrollInfo> TextureSlots;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  Engine::Ref<Engine::Graphic> _materialOwner;
  Engine::Ptr<Engine::Material> _original, _copy;
};

// The same for a material that others share.
class AutoScrollMaterialTextureOffset : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  Engine::Ptr<Engine::Material> Material;
  ScrollMultiMaterialTexture::TextureScrollInfo Scrolling;

 private:
  void OnFrame() override;
};

}  // namespace Zal
