#include "creatures/sheet/parts/fusion_bubbles.h"

#include <algorithm>
#include <cmath>

#include "core/tween/animate.h"
#include "creatures/sheet/lab/evolve_flow.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "engine/rendering/sprite.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Vector2;

namespace {

constexpr Key<std::string> GAIN = "text";
constexpr Key<std::function<void()>> WHEN_THERE = "callback";

constexpr float SIZE = 170, FLIGHT_TIME = 0.7f, BURST_TIME = 0.35f;
constexpr Vector2 BAR{0, -400};  // where the DNA bar is, below the middle of the stage

}  // namespace

// --- One bubble

void DnaBubble::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_dnaText", _dnaText);
}

void DnaBubble::ArrangeTemplate() {
  _plate->Sprite = Engine::New<Engine::Sprite>("disc");
  _plate->IsRaycastTarget = false;
  PutPart(Owner(), {0, 0}, {SIZE, SIZE});
  PutPart(_plate->Owner(), {0, 0}, {SIZE, SIZE});
  PutPart(_dnaText->Owner(), {0, 0}, {SIZE * 2, SIZE});
  _dnaText->FontSize = 64;
  _dnaText->IsBold = true;
  _dnaText->IsRaycastTarget = false;
  _dnaText->Alignment = Engine::TextAlignment::Centre;
}

// Larger wins are larger.
void DnaBubble::Show(const std::string& text, int64_t tier) {
  constexpr Engine::Colour COLOURS[] = {{}, Engine::Hex(0x9BE85A), Engine::Hex(0xFFC94D), {}};
  const auto place = size_t(std::clamp<int64_t>(tier, 0, std::ssize(COLOURS) - 1));
  _dnaText->SetText(text);
  _dnaText->Colour = COLOURS[place];
  Owner().LocalScale = Engine::Vector3(1, 1, 1) * (1 + 0.2f * float(place));
}

// --- All of them

void FusionBubbles::ArrangeTemplate() {
  auto& area = Owner().Add<Engine::Image>();
  area.SetAlpha(0);
  area.IsRaycastTarget = false;
}

void FusionBubbles::OnEnabled() {
  _listeners.Add(EventDelegate::StartDnaConversionLerp, this, &FusionBubbles::Fly);
}

DnaBubble& FusionBubbles::AddBubble(Vector2 place) {
  DnaBubble& bubble = Engine::Instantiate(_bubble, &Owner());
  Engine::RectOf(bubble).SetAnchoredPosition(place);
  return bubble;
}

void FusionBubbles::FlyGain(int64_t dnaBefore, int64_t tier) {
  const Ptr<Creature> hybrid = CharacterSheetModel::Instance().FindCreature();
  if (!hybrid) return;
  const int64_t dna = hybrid->Dna, max = hybrid->GetCurrentNextMaxDnaAmount();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(GAIN, "+" + std::to_string(dna - dnaBefore));
  parameters->addParam(FusionParameters::TIER, static_cast<int32_t>(tier));
  parameters->addParam(WHEN_THERE, [=] {
    EventDelegate::FireFusionAmountDisplayed();
    SheetFlow::FillDnaBar(dnaBefore, dna, max, nullptr);
  });
  EventDelegate::OnStartDnaConversionLerp(parameters);
}

void FusionBubbles::Fly(const Engine::Ptr<Parameters>& parameters) {
  const auto whenThere = parameters->getParam(WHEN_THERE);
  const auto text = parameters->getParam(GAIN);
  if (!text.empty()) {
    Start(FlyToBar(text, parameters->getParam(FusionParameters::TIER), whenThere));
  } else if (whenThere) {
    whenThere();
  }
}

Engine::Routine FusionBubbles::FlyToBar(std::string text, int64_t tier, std::function<void()> whenThere) {
  DnaBubble& bubble = AddBubble({0, 0});
  bubble.Show(text, tier);
  co_await PopIn(bubble.Owner());
  co_await Engine::Seconds(0.5);
  const std::function<void(float)> move = [&bubble](float progress) {
    Engine::RectOf(bubble).SetAnchoredPosition(BAR * progress);
  };
  co_await Animate(FLIGHT_TIME, Easing::QuadEaseIn, move);
  GetWorld().Destroy(bubble.Owner());
  if (whenThere) whenThere();
}

// --- Steps

void FusionBubbles::PlaySteps(const std::vector<MultiFusionTierData>& steps, std::function<void()> whenDone) {
  Start(PlayAll(steps, std::move(whenDone)));
}

// Around the creature, so that neighbours don't cover each other.
Engine::Routine FusionBubbles::PlayAll(std::vector<MultiFusionTierData> steps,
                                       std::function<void()> whenDone) {
  constexpr float TURN = 2.4f;
  constexpr double BETWEEN = 0.18;
  for (size_t i = 0; i < std::min(steps.size(), MAX_STEPS); i++) {
    const float angle = float(i) * TURN;
    DnaBubble& bubble = AddBubble({std::cos(angle) * 330, std::sin(angle) * 230});
    bubble.Show("+" + std::to_string(steps[i].DnaAmount), steps[i].Tier);
    Start(Burst(bubble));
    co_await Engine::Seconds(BETWEEN);
  }
  co_await Engine::Seconds(BURST_TIME + 0.4);
  if (whenDone) whenDone();
}

Engine::Routine FusionBubbles::Burst(Engine::Ref<DnaBubble> bubble) {
  co_await PopIn(bubble->Owner());
  co_await Engine::Seconds(0.4);
  const float size = bubble->Owner().LocalScale.X;
  const std::function<void(float)> shrink = [bubble, size](float progress) {
    bubble->Owner().LocalScale = Engine::Vector3(1, 1, 1) * (size * (1 - progress));
  };
  co_await Animate(BURST_TIME, Easing::QuadEaseIn, shrink);
  GetWorld().Destroy(bubble->Owner());
}

}  // namespace Zal
