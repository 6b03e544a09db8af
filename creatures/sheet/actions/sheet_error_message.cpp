#include "creatures/sheet/actions/sheet_error_message.h"

#include "content/audio/audio_manager.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/recipe.h"
#include "engine/interface/image.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void SheetErrorMessage::Describe(Engine::Fields& fields) {
  fields("_text", _text);
  fields("_group", _group, Engine::OnSameObject{});
}

void SheetErrorMessage::ArrangeTemplate() {
  auto& plate = Owner().Add<Engine::Image>();
  plate.Colour = Engine::Hex(0x8E2A2A);
  plate.IsRaycastTarget = false;
  PutPart(_text->Owner(), {0, 0}, {800, 64});
  _text->FontSize = 34;
  _text->IsBold = true;
  _text->IsRaycastTarget = false;
  _text->Alignment = Engine::TextAlignment::Centre;
  _text->SetText("");
}

void SheetErrorMessage::Show(const std::string& key) {
  AudioManager::Instance().PlayUnavailableChoiceSound();
  // One that is in a sanctuary says how long, and a hybrid what its ingredients must have reached.
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const int32_t level = sheet.Recipe ? sheet.Recipe->GetRequiredLevelForFusion() : 0;
  _text->SetText(Localize(key, {CreatureWays::TimeUntilHome(sheet.FindCreature()), level}));
  _showing.Stop();
  _showing = Start(ShowAndGo());
}

Engine::Routine SheetErrorMessage::ShowAndGo() {
  constexpr double TIME_TO_READ = 2;
  constexpr float FADING_TIME = 0.4f;
  _group->Alpha = 1;
  co_await Engine::Seconds(TIME_TO_READ);
  const std::function<void(float)> fade = [this](float progress) { _group->Alpha = 1 - progress; };
  co_await Animate(FADING_TIME, Easing::Linear, fade);
}

}  // namespace Zal
