// One side of a supply drop in its close-up, with cards that say what is in it.
#pragma once
#include "data/records/resources/reward_data.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class SupplyDropCard : public Engine::Component {
 public:
  static constexpr float WIDTH = 150, HEIGHT = 190;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const RewardItemValue& reward);

 private:
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _amount;
};

class SupplyDropFace : public Engine::Component {
 public:
  static constexpr size_t CARDS = 2;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Which side of the box it is, in degrees around it, and how far from the middle that ends, in metres.
  void SetSide(float angle, float surface);
  // As many as there is room for, in a row in the middle.
  void Show(const std::vector<RewardItemValue>& rewards);

 private:
  void OnLateFrame() override;

  Engine::Ref<Engine::Canvas> _canvas;
  std::vector<Engine::Ref<SupplyDropCard>> _cards;
  Engine::Vector3 _place;  // beside the box
};

}  // namespace Zal
