#include "app/system_sheet.h"

#include "app/system_dialogs.h"
#include "engine/device/device.h"
#include "engine/interface/label.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/shell/panel_above_game.h"

namespace Zal {

namespace {

constexpr int MOST_ANSWERS = 6;
constexpr int32_t ABOVE_THE_GAME = 20'000;

Engine::SystemQuestions& Questions() { return Engine::World::Current().Get<Engine::Device>().Questions; }

}  // namespace

void SystemSheet::AddTo(Engine::World& world) {
  Questions().UsualAnswer = nullptr;
  SystemSheet& sheet = Engine::Instantiate(Engine::Template<SystemSheet>());
  world.Scenes.KeepAcrossScenes(sheet.Owner());
  AskForPermissions(world);
}

void SystemSheet::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_text", _text);
  fields("_answerButtons", _answerButtons, Engine::Count{MOST_ANSWERS});
  fields("_panel", _panel, Engine::LeftEmpty{});
}

void SystemSheet::ArrangeTemplate() { _panel = PutOnPanelAboveGame(Owner(), ABOVE_THE_GAME); }

void SystemSheet::OnCreated() {
  for (size_t i = 0; i < _answerButtons.size(); i++)
    _answerButtons[i]->Clicked.Add([i] { Questions().Answer(i); });
  Questions().Changed.Add([this] { ShowCurrent(); });
  ShowCurrent();
}

void SystemSheet::ShowCurrent() {
  const Engine::SystemQuestion* const question = Questions().Current();
  _open = {};
  _free.reset();
  Owner().SetActive(question != nullptr);
  if (!question) return;
  _free.emplace();
  _open = OpenPanel(nullptr, [last = question->Answers.size() - 1] { Questions().Answer(last); });
  _title->SetText(question->Title);
  _text->SetText(question->Text);
  for (size_t i = 0; i < _answerButtons.size(); i++) {
    const bool isPossible = i < question->Answers.size();
    _answerButtons[i]->Owner().SetActive(isPossible);
    if (isPossible) SetLabel(*_answerButtons[i], question->Answers[i]);
  }
}

}  // namespace Zal
