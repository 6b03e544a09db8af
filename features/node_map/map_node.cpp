#include "features/node_map/map_node.h"

#include <cmath>
#include <numbers>

#include "core/tween/animate.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::Vector3;

namespace {

constexpr float RADIUS = 1.5f, HEIGHT = 0.5f;
constexpr float UNIT = 0.011f;  // metres that one unit of the signs takes
constexpr float PRESS_SECONDS = 0.18f;
constexpr float POINTER_HEIGHT = 190;  // units above the middle of the sign

struct Colours {
  Colour Top, Middle, Rim, Text;
};
Colours ColoursOf(MapNode::Look look) {
  switch (look) {
    case MapNode::Look::Next:
      return {Hex(0xFFE27A), Hex(0xFFB52E), Hex(0xFFF6D0), Hex(0x5A2F00)};
    case MapNode::Look::Open:
      return {Hex(0x9ADBFF), Hex(0x4AA6E8), Hex(0xE6F6FF), Hex(0x0E3556)};
    case MapNode::Look::Done:
      return {Hex(0xB4EE84), Hex(0x5DB53C), Hex(0xEBFBD9), Hex(0x1C4A12)};
    default:
      return {Hex(0x98A3AE), Hex(0x737E8A), Hex(0xB4BDC6), Hex(0xE9EEF2)};
  }
}

Engine::Ptr<Engine::Mesh> MakeStone(MapNode::Look look) {
  const Colours colours = ColoursOf(look);
  Engine::MeshBuilder builder;
  builder.AddShadow({0.15f, 0.04f, -0.15f}, RADIUS * 1.45f);
  constexpr int SIDES = 20;
  std::vector<Vector3> outline;
  for (int i = 0; i < SIDES; i++) {
    const float angle = 2 * std::numbers::pi_v<float> * float(i) / SIDES;
    outline.push_back(Vector3(std::cos(angle), 0, std::sin(angle)) * RADIUS);
  }
  builder.AddBlock(outline, HEIGHT, colours.Middle, colours.Rim);
  builder.AddDisc({0, HEIGHT + 0.03f, 0}, RADIUS * 0.84f, colours.Top, colours.Middle, SIDES);
  return builder.Build("Stone");
}

void HangInWorld(Engine::Canvas& canvas, Engine::Vector2 size) {
  canvas.SetMode(Engine::RenderMode::World);
  Engine::RectOf(canvas).SetSize(size);
  canvas.Owner().LocalScale = Vector3(1, 1, 1) * UNIT;
}

}  // namespace

MapNode& MapNode::PlaceOn(Engine::SceneObject& parent, Vector3 place) {
  MapNode& node = Engine::Instantiate(Engine::Template<MapNode>(), &parent);
  node.Owner().LocalPosition = place;
  return node;
}

void MapNode::Describe(Engine::Fields& fields) {
  fields("_stone", _stone);
  fields("_sign", _sign);
  fields("_titleText", _title);
  fields("_marksText", _marks);
  fields("_pointerText", _pointer);
  fields("_rewardSign", _rewardSign);
  fields("_rewardPlate", _rewardPlate);
  fields("_rewardPicture", _reward);
}

void MapNode::ArrangeTemplate() {
  HangInWorld(*_sign, {260, 200});
  const auto write = [this](Engine::Text& text, float height, float size) {
    text.Owner().SetParent(&_sign->Owner(), Engine::KeepPlace::Local);
    PutPart(text.Owner(), {0, height}, {250, size * 1.2f});
    text.FontSize = size;
    text.IsBold = true;
    text.Alignment = Engine::TextAlignment::Centre;
    text.IsRaycastTarget = false;
  };
  write(*_title, 0, 112);
  write(*_marks, -72, 44);
  write(*_pointer, POINTER_HEIGHT, 120);
  _pointer->SetText("▼");
  _pointer->Colour = Hex(0xFF7A1A);
  HangInWorld(*_rewardSign, {150, 150});
  _rewardPlate->Owner().SetParent(&_rewardSign->Owner(), Engine::KeepPlace::Local);
  _reward->Owner().SetParent(&_rewardSign->Owner(), Engine::KeepPlace::Local);
  PutPart(_rewardPlate->Owner(), {}, {150, 150});
  PutPart(_reward->Owner(), {}, {120, 120});
  for (const auto& image : _rewardSign->Owner().GetAllBelow<Engine::Image>(Engine::Search::All))
    image->IsRaycastTarget = false;
  _rewardSign->Owner().SetActive(false);
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 0.6f, 0};
  collider.Size = {2 * RADIUS, 1.2f, 2 * RADIUS};
}

void MapNode::Show(Look look) {
  _look = look;
  _stone->Mesh = MakeStone(look);
  _title->Colour = _marks->Colour = ColoursOf(look).Text;
  SetTitle(_text);
  SetPointerHidden(_isPointerHidden);
}

void MapNode::SetTitle(const std::string& title) {
  _text = title;
  _title->SetText(_look == Look::Closed ? "<sprite=lock>" : _text);
}
void MapNode::SetMarks(const std::string& marks) { _marks->SetText(marks); }

void MapNode::SetBoss(bool isBoss) {
  _size = isBoss ? 1.35f : 1;
  Owner().LocalScale = Vector3(1, 1, 1) * _size;
}

void MapNode::SetReward(const Engine::Ptr<RewardData>& reward) {
  _rewardSign->Owner().SetActive(bool(reward));
  if (reward) _reward->LoadRewardPreviewImage(reward, IconStyle::NoBackground);
}

void MapNode::SetPointerHidden(bool isHidden) {
  _isPointerHidden = isHidden;
  _pointer->Owner().SetActive(_look == Look::Next && !isHidden);
}

Engine::Routine MapNode::ChangeTo(Look look) {
  Engine::SceneObject& owner = Owner();
  const auto resize = [&owner, this](float from, float to) {
    return [&owner, this, from, to](float progress) {
      owner.LocalScale = Vector3(1, 1, 1) * (_size * (from + (to - from) * progress));
    };
  };
  co_await Animate(0.25f, Easing::QuadEaseOut, resize(1, 1.3f));
  Show(look);
  co_await Animate(0.45f, Easing::BounceEaseOut, resize(1.3f, 1));
}

// --- Touches

void MapNode::OnPressed() {
  if (IsEnable) _pressedFor = PRESS_SECONDS;
}
void MapNode::OnClicked() {
  if (IsEnable) Clicked.Raise();
}

void MapNode::OnFrame() {
  _pressedFor = std::max(0.0f, _pressedFor - GetWorld().Clock.Delta());
  _stone->Owner().LocalPosition.Y = _pressedFor > 0 ? -0.22f : 0;
  const auto swing = static_cast<float>(std::sin(GetWorld().Clock.Time() * 4));
  Engine::RectOf(*_pointer).SetAnchoredY(POINTER_HEIGHT + 18 * swing);
}

// Signs face the player.
void MapNode::OnLateFrame() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  const Engine::SceneObject& eye = camera->Owner();
  const Vector3 here = Owner().Position();
  _sign->Owner().SetPosition(here + (Vector3(0, HEIGHT + 0.1f, 0) - eye.Forward() * 0.9f) * _size);
  _sign->Owner().SetRotation(eye.Rotation());
  _rewardSign->Owner().SetPosition(here + Vector3(RADIUS * 1.25f, 1.6f, RADIUS * 0.9f) - eye.Forward());
  _rewardSign->Owner().SetRotation(eye.Rotation());
  // The title of a map lies over its far end.
  constexpr float TITLE = 0.89f, SHRINKS = 0.03f;
  const float height = camera->WorldToView(_rewardSign->Owner().Position()).Y;
  _rewardSign->Owner().LocalScale = Vector3(1, 1, 1) * (UNIT * Engine::Clamp01((TITLE - height) / SHRINKS));
}

}  // namespace Zal
