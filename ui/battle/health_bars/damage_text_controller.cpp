#include "ui/battle/health_bars/damage_text_controller.h"

#include <algorithm>

#include "battle/match/unit.h"
#include "battle/model/result_parameters.h"
#include "content/fonts/font_styles.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/mode_template.h"
#include "ui/battle/tooltips/status_effects.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float LIFE = 1.5f, RISE = 110, STEP = 0.25f;  // seconds, units, seconds between two texts
constexpr float FADED = 1.2f;                           // seconds after which it leaves its place to others
constexpr float HEIGHT = 200;
constexpr float HIGHEST = 190, LOWEST = -300;  // where texts begin, between their bar and the next creature
constexpr float LINE = 1.3f, SMALL_LINE = 0.55f;  // in sizes of the font
// A number comes larger than it stays. Words would reach over the next creature.
constexpr float SECONDS_TO_LAND = 0.18f, LARGER = 0.9f;
constexpr float NUMBER = 104, CRITICAL = 140, WORDS = 44;
constexpr Colour HEALED = Hex(0x9BE85A), HARMED = Hex(0xFF9A8A), WHITE = Hex(0xFFFFFF);

// Why not all of a hit came through, in the words of HitResult::SpecialEffect.
std::string ReasonsOf(const std::vector<std::string>& special) {
  constexpr std::pair<std::string_view, const char*> REASONS[] = {{"ar", "IDS_EFFECT_ARMOR"},
                                                                  {"sh", "IDS_EFFECT_SHIELD"},
                                                                  {"dd", "IDS_EFFECT_DODGE"},
                                                                  {"ta", "IDS_DAMAGESAFETY"}};
  std::string label;
  for (const auto& [code, key] : REASONS) {
    if (!Engine::Contains(special, code)) continue;
    label += (label.empty() ? "" : " + ") + Localize(key);
  }
  return label;
}

// Of what has kept off a whole hit, one is enough.
std::string ReasonOfBlock(const std::vector<std::string>& special) {
  for (const char* const code : {"sh", "dd", "ar", "ta"})
    if (Engine::Contains(special, code)) return ReasonsOf({code});
  return "";
}

// Below a number.
std::string SmallLine(const std::string& text) { return "\n<size=45%>" + text + "</size>"; }

}  // namespace

void DamageTextComponent::ArrangeTemplate() {
  // More lines grow downwards, and so does a text that lands: what is above stays free.
  PlaceLabel(*_text, {}, {560, HEIGHT}, NUMBER, TextAlignment::Top);
  GetWorld().Get<FontStyles>().Apply(*_text, FontStyles::NUMBER);  // its dark edge shows on any ground
  RectOf(*this).SetPivot({0.5f, 1});
  _text->IsRaycastTarget = false;
}

void DamageTextComponent::Show(const std::string& text, const Colour& colour, float size, float delay,
                               float top) {
  _text->SetText(text);
  _text->Colour = colour.WithAlpha(0);
  _text->FontSize = size * Scale;
  _age = -delay;
  _top = top;
}

float DamageTextComponent::Bottom() const {
  const auto smallLines = static_cast<float>(std::ranges::count(_text->GetText(), '\n'));
  return _top - _text->FontSize * (LINE + smallLines * SMALL_LINE);
}

void DamageTextComponent::OnFrame() {
  _age += GetWorld().Clock.Delta();
  if (_age >= LIFE) return GetWorld().Destroy(Owner());
  const float share = std::max(_age, 0.0f) / LIFE;
  _text->SetAlpha(_age < 0 ? 0 : std::min(1.0f, 3 * (1 - share)));
  // Quick in the beginning, so that it has time to be read.
  RectOf(*this).SetAnchoredPosition({0, _top + RISE * (1 - (1 - share) * (1 - share))});
  const float larger = _text->FontSize > WORDS * Scale ? LARGER : 0;
  const float scale = 1 + larger * std::max(1 - std::max(_age, 0.0f) / SECONDS_TO_LAND, 0.0f);
  Owner().LocalScale = {scale, scale, 1};
}

void DamageTextController::OnEnabled() {
  Initialize();
  TreatTypes({VfxTypes::Damages, VfxTypes::Heal, VfxTypes::Effect});
  using namespace EventDelegate;
  _listeners.Add(GenerateDamageText, [this](int32_t amount, int32_t unitId, bool isCritical,
                                            bool isSacrifice) {
    if (!IsMine(unitId)) return;
    const bool survives = amount >= _unit->CurrentHp && _unit->HasEffect(EffectKind::CheatDeath);
    const char* label = survives ? "LSD_GLOSSARY_TITLE_CHEAT_DEATH" : isSacrifice ? "IDS_SACRIFICE" : nullptr;
    ShowDamage(amount, isCritical, label ? Localize(label) : "");
  });
  _listeners.Add(GenerateHealingText, [this](int32_t amount, int32_t unitId) {
    if (IsMine(unitId)) ShowHeal(amount, "IDS_RESULT_HEAL");
  });
  _listeners.Add(GenerateEffectText, [this](const Ptr<BattleEffect>& effect, int32_t unitId) {
    if (IsMine(unitId)) ShowEffect(effect);
  });
  _listeners.Add(GenerateSpeedBarText, [this](SpeedBarTrigger trigger, int32_t unitId) {
    if (!IsMine(unitId)) return;
    if (trigger == SpeedBarTrigger::FasterIn) Rise(Localize("IDS_FASTER"), GOLD, WORDS);
    if (trigger == SpeedBarTrigger::PriorityIn) Rise(Localize("IDS_PRIORITY"), GOLD, WORDS);
  });
  _listeners.Add(GenerateSwapText, [this](int32_t unitId) {
    if (IsMine(unitId) && _unit->State == UnitState::ON_BOARD)
      Rise(Localize("IDS_EFFECT_SWAPPING"), WHITE, WORDS);
  });
  _listeners.Add(GenerateNoRevengeText, [this](int32_t unitId) {
    if (IsMine(unitId) && _unit->State == UnitState::ON_BOARD)
      Rise(Localize("IDS_NO_REVENGE"), HARMED, WORDS);
  });
}

void DamageTextController::OnDisabled() { Clean(); }

void DamageTextController::SetUnit(const Engine::Ref<Unit>& unit) {
  VfxInterfaceListener::SetUnit(unit);
  if (!unit || !MatchController::IsValid()) return;
  TakeModeTemplate(
      *this, _textTemplate,
      unit->IsBoss ? &BattleGameMode::DamageTextRaidBossTemplate : &BattleGameMode::DamageTextTemplate,
      &DamageText::DamageTextTemplate);
}

bool DamageTextController::IsMine(int32_t unitId) const { return _unit && _unit->Id == unitId; }

bool DamageTextController::ExecuteVfx(int32_t vfxKey) {
  using namespace ResultParameters;
  const auto result = GetVfxParameters(vfxKey);
  if (!result || !_unit) return false;
  bool isShown = true;
  switch (ConvertToEnumType(result->getParam(RESULT_TYPE))) {
    case VfxTypes::Damages:
      isShown = ShowDamage(*result);
      break;
    case VfxTypes::Heal:
      ShowHeal(result->getParam(AMOUNT),
               result->getParam(IS_REINFORCEMENT) ? "IDS_REINFORCE" : "IDS_RESULT_HEAL");
      break;
    default:
      isShown = ShowEffect(result->getParam(BATTLE_EFFECT));
  }
  ConsumeVfx(vfxKey);  // also without a text: nobody else would end the wait for it
  return isShown;
}

bool DamageTextController::ShowDamage(const Parameters& hit) {
  using namespace ResultParameters;
  const auto special = hit.getParam(SPECIAL_EFFECTS);
  const auto has = [&](std::string_view code) { return Engine::Contains(special, code); };
  if (has("bl")) {
    const std::string reason = ReasonOfBlock(special);
    if (!reason.empty()) Rise(reason, WHITE, WORDS);
    return !reason.empty();
  }
  std::string label;
  if (has("cd")) {
    label = Localize("LSD_GLOSSARY_TITLE_CHEAT_DEATH");
  } else if (has("ddb")) {
    label = Localize("IDS_EFFECT_PRECISE");
  } else if (has("rd")) {
    label = ReasonsOf(special);
    if (label.empty()) label = Localize("IDS_RESULT_WEAKATTACK");
  } else if (hit.getParam(IS_SACRIFICE)) {
    label = Localize("IDS_SACRIFICE");
  }
  // What hits a boss after the end of his round takes nothing from him.
  const auto before = hit.getParam(UNIT_DESCRIPTION);
  const bool isRoundOver = before && before->Hp == before->HpRoundLowerLimit;
  ShowDamage(isRoundOver ? 0 : hit.getParam(AMOUNT), hit.getParam(IS_CRITICAL), label);
  return true;
}

void DamageTextController::ShowDamage(int32_t amount, bool isCritical, const std::string& label) {
  std::string text = (amount != 0 ? "-" : "") + std::to_string(std::abs(amount));
  if (isCritical) text += SmallLine(Localize("IDS_RESULT_CRITICAL"));
  if (!label.empty()) text += SmallLine(label);
  Rise(text, isCritical ? GOLD : WHITE, isCritical ? CRITICAL : NUMBER);
}

void DamageTextController::ShowHeal(int32_t amount, const char* label) {
  if (amount == 0) return;  // at full health
  Rise("+" + std::to_string(std::abs(amount)) + SmallLine(Localize(label)), HEALED, NUMBER);
}

bool DamageTextController::ShowEffect(const Ptr<BattleEffect>& effect) {
  const std::string name = effect ? effect->GetLocId() : "";
  if (!name.empty())
    Rise(SymbolOf(*effect) + " " + Localize(name), effect->IsDebuff() ? HARMED : HEALED, WORDS);
  return !name.empty();
}

void DamageTextController::Rise(const std::string& text, const Colour& colour, float size) {
  std::erase_if(_texts, [](const Engine::Ref<DamageTextComponent>& old) { return !old; });
  // Those of one moment follow each other. What rose before keeps no number waiting behind its blow.
  const float delay = _texts.empty() ? 0 : std::max(STEP - _texts.back()->Age(), 0.0f);
  // So that the life above can be read.
  float top = _texts.empty() || _texts.back()->Age() > FADED ? HIGHEST : _texts.back()->Bottom();
  if (top < LOWEST) top = HIGHEST;
  DamageTextComponent& next = Engine::Instantiate(_textTemplate, &Owner());
  next.Show(text, colour, size, delay, top);
  _texts.push_back(next);
}

}  // namespace Zal
