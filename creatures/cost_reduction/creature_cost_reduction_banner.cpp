#include "creatures/cost_reduction/creature_cost_reduction_banner.h"

#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {
constexpr float WIDTH = 1024, TIME_WIDTH = 250, MARGIN = 24;
constexpr float FOLDED_WIDTH = 640, LINE = 46;
}  // namespace

void CreatureCostReductionBanner::Describe(Engine::Fields& fields) {
  fields("_banner", _banner);
  fields("_discountText", _discountText);
  fields("_discountTimer", _discountTimer);
}

void CreatureCostReductionBanner::ArrangeTemplate() {
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  auto& plate = _banner->Add<Engine::GradientImage>();
  MakeSurface(plate, Engine::Hex(0xB5541C));
  plate.IsRaycastTarget = false;
  PutPart(*_banner, {0, 0}, {WIDTH, HEIGHT});
  _discountText->Owner().SetParent(_banner.Get());
  _discountTimer->Owner().SetParent(_banner.Get());
  PlacePart(*_discountText, {MARGIN, 0, WIDTH - TIME_WIDTH - 2 * MARGIN, HEIGHT});
  PlacePart(*_discountTimer, {WIDTH - TIME_WIDTH - MARGIN, 0, TIME_WIDTH, HEIGHT});
  StyleLabel(*_discountText, 32, Engine::TextAlignment::Left);
  StyleLabel(*_discountTimer->Text, 32, Engine::TextAlignment::Right);
}

void CreatureCostReductionBanner::Fold() {
  Engine::RectOf(*this).SetSize({FOLDED_WIDTH, 2 * LINE});
  PutPart(*_banner, {0, 0}, {FOLDED_WIDTH, 2 * LINE});
  PlacePart(*_discountText, {0, LINE - 4, FOLDED_WIDTH, LINE});
  PlacePart(*_discountTimer, {0, 4, FOLDED_WIDTH, LINE});
  StyleLabel(*_discountText, 28, Engine::TextAlignment::Centre);
  StyleLabel(*_discountTimer->Text, 28, Engine::TextAlignment::Centre);
}

void CreatureCostReductionBanner::OnEnabled() {
  Update(CreatureCostReductionManager::GetUpdate());
  if (!CreatureCostReductionManager::IsValid()) return;
  _listeners.Add(CreatureCostReductionManager::Instance().OnCreatureCostReductionUpdate, this,
                 &CreatureCostReductionBanner::Update);
}

void CreatureCostReductionBanner::Update(const CreatureCostReductionManager::DiscountStats& stats) {
  _banner->SetActive(stats.IsValid());
  if (!stats.IsValid()) return;
  _discountText->SetText(CreatureCostReductionManager::GetLocalisedString(stats));
  _discountTimer->CountDownTo(CreatureCostReductionManager::GetEvent());
}

}  // namespace Zal
