#include "map/drone/drone_result_panel.h"

#include <algorithm>

#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "creatures/figure/figure.h"
#include "engine/scene/world.h"
#include "features/rewards/reward_ledger.h"
#include "map/drone/result_look.h"

namespace Zal {

namespace {

constexpr float HEIGHT = 720, MESSAGE_HEIGHT = 210;

struct Words {
  const char *Title, *Sound;
};
Words WordsFor(DroneScore score) {
  switch (score) {
    case DroneScore::Fail:
      return {"IDS_DRONE_BATTERY_EMPTY", "Sfx_Drone_Lost"};
    case DroneScore::Good:
      return {"IDS_SUCCESS_NICE", "Sfx_Drone_Nice"};
    case DroneScore::Great:
      return {"IDS_SUCCESS_VERY_GOOD", "Sfx_Drone_Great"};
    case DroneScore::Excellent:
      return {"IDS_SUCCESS_GREAT", "Sfx_Drone_Excellent"};
    default:
      return {"IDS_DRONE_PERFECT", "Sfx_Drone_Perfect"};
  }
}

}  // namespace

void DroneResultPanel::Describe(Engine::Fields& fields) {
  fields("_panel", _panel, Engine::LeftEmpty{});
  fields("_light", _light);
  fields("_title", _title);
  fields("_creatureName", _creatureName);
  fields("_portrait", _portrait);
  fields("_won", _won);
  fields("_highScore", _highScore);
}

void DroneResultPanel::ArrangeTemplate() {
  _panel = PutOnPanel(*this, *_title, {780, HEIGHT});
  const auto put = [](Engine::Text& text, float height, float size) {
    PutPart(text.Owner(), {0, height}, {720, size * 1.6f});
    text.Alignment = Engine::TextAlignment::Centre;
    text.FontSize = size;
    text.SetText("");
  };
  put(*_creatureName, 142, 44);
  put(*_won, -200, 84);
  put(*_highScore, -294, 40);
  _won->IsBold = true;
  _highScore->Colour = Engine::Hex(0xFFC94D);
  PutPart(_portrait->Owner(), {0, -24}, {260, 260});
  PutPart(_light->Owner(), {0, -24}, {640, 270});
  _light->Colour = Engine::Hex(0xFFC94D, 0.5f);
  Owner().SetActive(false);
}

void DroneResultPanel::ShowResult(DroneScore score, const CreatureStaticData& species, int32_t dna,
                                  int64_t newHighScoreBy) {
  const Words words = WordsFor(score);
  MakeRoom(true);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(words.Sound));
  _title->SetText(Localize(words.Title));
  _creatureName->SetText(Localize(species.LocalizedKeyName));
  _portrait->Sprite = GetWorld().Get<Portraits>().Of(species);
  const int64_t added = std::min<int64_t>(dna, RewardLedger::RoomForDna(species));
  _won->SetText("<sprite=3> +" + std::to_string(added));
  _highScore->SetText(added < dna          ? Localize("IDS_DNA_FULL")
                      : newHighScoreBy > 0 ? Localize("IDS_DRONE_NEW_HIGH_SCORE", {newHighScoreBy})
                                           : "");
  Appear();
}

void DroneResultPanel::ShowFailure(const std::string& reasonKey) {
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Drone_Lost"));
  _title->SetText(Localize(reasonKey));
  for (const auto& text : {_creatureName, _won, _highScore}) text->SetText("");
  MakeRoom(false);
  Appear();
}

// What he has won may follow the word that no darts are left.
void DroneResultPanel::MakeRoom(bool hasPrize) {
  _portrait->Owner().SetActive(hasPrize);
  _light->Owner().SetActive(hasPrize);
  Engine::RectOf(*_panel).SetHeight(hasPrize ? HEIGHT : MESSAGE_HEIGHT);
  Engine::RectOf(*_title).SetAnchoredPosition({0, hasPrize ? HEIGHT / 2 - HEADING : 0});
}

void DroneResultPanel::Appear() {
  _age = 0;
  Owner().SetActive(true);
  OnFrame();
}

// Grows a little too large, and settles.
void DroneResultPanel::OnFrame() {
  _age += GetWorld().Clock.Delta();
  const float progress = Engine::Clamp01(_age / 0.35f), back = progress - 1;
  const float size = 1 + back * back * (2.7f * back + 1.7f);
  Owner().LocalScale = {std::max(size, 0.01f), std::max(size, 0.01f), 1};
}

}  // namespace Zal
