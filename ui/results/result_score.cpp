#include "ui/results/result_score.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

void ResultScore::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_name", _name);
  fields("_points", _points);
}

void ResultScore::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, GREY);
  PlaceLabel(*_name, {-60, 0}, {SIZE.X - 160, 60}, 44);
  PlaceLabel(*_points, {SIZE.X / 2 - 75, 0}, {130, 120}, 100);
  GatherInPlace(*this, SIZE);
}

void ResultScore::Show(const std::string& name, int32_t points, const Engine::Colour& colour) {
  MakeSurface(*_face, colour);
  _name->SetText(name);
  _points->SetText("0");
  _shown = 0;
  _won = points;
}

bool ResultScore::ShowNextPoint() {
  constexpr float SECONDS = 0.25f, LARGER = 0.8f;
  if (_shown >= _won) return false;
  _points->SetText(std::to_string(++_shown));
  AudioManager::Instance().PlayAudioEventOneOff(GlobalSoundHandler::Instance().PointIncreaseAudioEvent);
  Start(Animate(SECONDS, Easing::BackEaseOut, [this](float share) {
    const float scale = 1 + LARGER * (1 - share);
    _points->Owner().LocalScale = {scale, scale, 1};
  }));
  return true;
}

}  // namespace Zal
