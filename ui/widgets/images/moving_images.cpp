#include "ui/widgets/images/moving_images.h"

#include <cmath>

#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

using Engine::Material;
using Engine::Quaternion;

namespace {

constexpr double SCROLL_PERIOD = 4;  // in textures; keeps offsets small, however long the game runs

}  // namespace

// --- What turns

void RotateImageUI::Describe(Engine::Fields& fields) {
  fields("Speed", Speed);
  fields("Target", _target, Engine::OnSameObject{});
}

void RotateImageUI::OnFrame() {
  if (!_target) return;
  Quaternion& rotation = _target->Owner().LocalRotation;
  rotation = rotation * Quaternion::FromEuler(0, 0, GetWorld().Clock.Delta() * Speed);
}

// --- Pictures

void ImageLoader::Describe(Engine::Fields& fields) {
  fields("AssetBundleName", AssetBundleName);
  fields("ImageName", ImageName);
  fields("Target", _target, Engine::OnSameObject{});
}

void ImageLoader::OnEnabled() {
  if (ImageName.empty()) return;
  _target->Sprite = AssetBundleManager::Instance().LoadAssetSync<Engine::Sprite>(
      AssetIdentifier(AssetBundleName, ImageName));
}

// --- Materials

void IFL::Describe(Engine::Fields& fields) {
  fields("Time", Time);
  fields("Frames", Frames, Engine::Count{0});
  fields("TargetTextureSlotName", TargetTextureSlotName);
  fields("TargetMaterial", TargetMaterial);
}

void IFL::OnFrame() {
  if (Frames.empty() || !TargetMaterial) return;
  // The end is the beginning again.
  constexpr float ALMOST_ONE = 0.9999f;
  const float time = std::max(Time, 0.0f);
  const float share = time - std::floor(time / ALMOST_ONE) * ALMOST_ONE;
  const auto frame = static_cast<int32_t>(Engine::Clamp(share, 0, ALMOST_ONE) * float(Frames.size()));
  if (frame == _lastFrame) return;
  TargetMaterial->SetTexture(TargetTextureSlotName, Frames[size_t(frame)]);
  _lastFrame = frame;
}

void ScrollMultiMaterialTexture::TextureScrollInfo::Describe(Engine::Fields& fields) {
  fields("_textureSlotName", TextureSlotName);
  fields("_scrollX", ScrollsX);
  fields("_scrollY", ScrollsY);
  fields("_scrollSpeedX", ScrollSpeedX);
  fields("_scrollSpeedY", ScrollSpeedY);
}

void ScrollMultiMaterialTexture::TextureScrollInfo::UpdateOffset(Material& material, double time) const {
  if (!material.Has(TextureSlotName)) return;
  const auto offset = [time](float speed) {
    return static_cast<float>(std::fmod(time * speed, SCROLL_PERIOD));
  };
  const Engine::Vector2 present = material.TextureOffset(TextureSlotName);
  material.SetTextureOffset(TextureSlotName, {ScrollsX ? offset(ScrollSpeedX) : present.X,
                                              ScrollsY ? offset(ScrollSpeedY) : present.Y});
}

void ScrollMultiMaterialTexture::Describe(Engine::Fields& fields) {
  fields("MaterialOwner", _materialOwner, Engine::OnSameObject{});
  fields("_textureSlots", TextureSlots, Engine::Count{0});
}

void ScrollMultiMaterialTexture::OnEnabled() {
  _original = _materialOwner->Material;
  if (_original) _materialOwner->Material = _copy = Engine::New<Material>(*_original);
}

void ScrollMultiMaterialTexture::OnDisabled() {
  if (_copy && _materialOwner) _materialOwner->Material = _original;
  _copy = nullptr;
}

void ScrollMultiMaterialTexture::OnFrame() {
  if (!_copy) return;
  for (const TextureScrollInfo& slot : TextureSlots) slot.UpdateOffset(*_copy, GetWorld().Clock.Time());
}

void AutoScrollMaterialTextureOffset::Describe(Engine::Fields& fields) {
  fields("_Material", Material);
  fields("MTR", Scrolling);
}

void AutoScrollMaterialTextureOffset::OnFrame() {
  if (Material) Scrolling.UpdateOffset(*Material, GetWorld().Clock.Time());
}

}  // namespace Zal
