#include "map/world/objects/supply_drop_face.h"

#include "core/util/localize.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr float UNIT = 0.022f;  // metres that one unit of a card takes
constexpr float HEIGHT = 4.4f;  // metres, of a side's middle
constexpr float GAP = 14;

// It isn't known yet what the drop holds: only the most of each thing.
std::string TextOf(const RewardItemValue& reward) {
  const auto quantity = reward.GetQuantity();
  const int32_t most = quantity ? quantity->GetMaxValue() : 0;
  return most > 1 ? Localize("IDS_MAP_DROP_AT_MOST", {most}) : "";
}

}  // namespace

void SupplyDropCard::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_amount", _amount);
}

void SupplyDropCard::ArrangeTemplate() {
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  auto& ground = Owner().Add<Engine::GradientImage>();
  MakeSurface(ground, Engine::Hex(0xF7F1DE));
  ground.IsRaycastTarget = false;
  PlacePart(*_picture, {10, 52, WIDTH - 20, WIDTH - 20});
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PlacePart(*_amount, {0, 4, WIDTH, 50});
  StyleLabel(*_amount, 34, Engine::TextAlignment::Centre);
  _amount->Colour = Engine::Hex(0x3A2A18);
  _amount->IsBold = true;
}

void SupplyDropCard::Show(const RewardItemValue& reward) {
  _picture->LoadRewardPreviewImage(reward.GetReward(), IconStyle::NoBackground);
  _amount->SetText(TextOf(reward));
}

void SupplyDropFace::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_cards", _cards, Engine::Count{CARDS});
}

void SupplyDropFace::ArrangeTemplate() {
  _canvas->SetMode(Engine::RenderMode::World);
  Engine::RectOf(*this).SetSize({CARDS * SupplyDropCard::WIDTH + GAP, SupplyDropCard::HEIGHT});
}

void SupplyDropFace::SetSide(float angle, float surface) {
  constexpr float BEFORE = 2.5f;  // metres: seen from the side, a nearer one would cut through its cards

  const Vector3 out = Engine::Quaternion::FromEuler(0, angle, 0) * Vector3(0, 0, 1);
  _place = out * (surface + BEFORE) + Vector3(0, HEIGHT, 0);
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, angle + 180, 0);  // it is read from behind
}

void SupplyDropFace::Show(const std::vector<RewardItemValue>& rewards) {
  const size_t count = std::min(rewards.size(), _cards.size());
  const float row = float(count) * (SupplyDropCard::WIDTH + GAP) - GAP;
  for (size_t i = 0; i < _cards.size(); i++) {
    _cards[i]->Owner().SetActive(i < count);
    if (i >= count) continue;
    _cards[i]->Show(rewards[i]);
    const float left = SupplyDropCard::WIDTH / 2 - row / 2 + float(i) * (SupplyDropCard::WIDTH + GAP);
    Engine::RectOf(*_cards[i]).SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    PutPart(_cards[i]->Owner(), {left, 0}, {SupplyDropCard::WIDTH, SupplyDropCard::HEIGHT});
  }
}

// Its back isn't seen through the box.
void SupplyDropFace::OnLateFrame() {
  const auto eye = Engine::Camera::Main(GetWorld());
  if (!eye) return;
  Owner().LocalPosition = _place;  // the interface's layout would have it elsewhere
  const bool isSeen = Owner().Forward().Dot(eye->Owner().Position() - Owner().Position()) < 0;
  Owner().LocalScale = isSeen ? Vector3(1, 1, 1) * UNIT : Vector3();
}

}  // namespace Zal
