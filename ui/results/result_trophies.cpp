#include "ui/results/result_trophies.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/world.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/results/tournament_medal.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float TIME_TO_COUNT = 1.2f;  // in seconds

}  // namespace

void ResultTrophies::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_trophyIcon", _trophyIcon);
  fields("_medalIcon", _medalIcon);
  fields("_ownMedal", _ownMedal);
  fields("_total", _total);
  fields("_change", _change);
}

void ResultTrophies::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, NIGHT);
  for (Engine::SceneObject* const icon : {&_trophyIcon->Owner(), &_medalIcon->Owner(), &_ownMedal->Owner()})
    PutPart(*icon, {-230, 0}, {84, 84});
  PlaceLabel(*_total, {-40, 0}, {260, 90}, 64);
  PlaceLabel(*_change, {190, 0}, {200, 90}, 56);
  GatherInPlace(*this, SIZE);
}

void ResultTrophies::Show(const BattleResult& result, float delay) {
  const int32_t change = result.TrophiesChange;
  _before = result.TrophiesBefore;
  _difference = change;
  _delay = delay;
  _time = 0;
  const bool hasOwnMedal = ShowMedalOf(result, *_ownMedal);
  _trophyIcon->Owner().SetActive(!hasOwnMedal && !result.BringsMedals());
  _medalIcon->Owner().SetActive(!hasOwnMedal && result.BringsMedals());
  _total->SetText(std::to_string(_before));
  _change->SetText((change > 0 ? "+" : "") + std::to_string(change));
  _change->Colour = change > 0 ? Hex(0x9BE85A) : change < 0 ? Hex(0xFF9A8A) : GREY;
}

void ResultTrophies::OnFrame() {
  if (_time >= _delay + TIME_TO_COUNT) return;
  _time += GetWorld().Clock.Delta();
  const float share = std::clamp((_time - _delay) / TIME_TO_COUNT, 0.0f, 1.0f);
  const int64_t shown = _before + std::lround(share * static_cast<float>(_difference));
  _total->SetText(std::to_string(shown));
  _sound.Follow(shown);
}

}  // namespace Zal
