#include "ui/widgets/toaster.h"

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/layout_group.h"
#include "events/shell_events.h"

namespace Zal {

namespace {

constexpr float LIFE_TIME = 3, FADING_TIME = 0.25f, SECONDS_BETWEEN_TOASTER_IN_QUEUE = 0.25f;

// Unlike all panels that it may lie on.
constexpr Engine::Colour BACKGROUND = Engine::Hex(0xF4F8FF), INK = Engine::Hex(0x1B3A60);
constexpr Engine::Colour ERROR_BACKGROUND = Engine::Hex(0xB3282A), ERROR_INK;

}  // namespace

// --- One message

void ToasterNotification::Describe(Engine::Fields& fields) {
  fields("_image", _image, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_text", _text);
}

void ToasterNotification::ArrangeTemplate() {
  _group->BlocksRaycasts = false;
  _text->FontSize = 40;
  _text->IsBold = true;
}

void ToasterNotification::SpawnLocalizedToaster(const std::string& localizedText, ToasterLevel level) {
  _text->SetText(localizedText);
  const bool isError = level == ToasterLevel::Error;
  _image->Colour = isError ? ERROR_BACKGROUND : BACKGROUND;
  _text->Colour = isError ? ERROR_INK : INK;
  Start(ShowAndGo());
}

Engine::Routine ToasterNotification::ShowAndGo() {
  const std::function<void(float)> fade = [this](float alpha) { _group->Alpha = alpha; };
  const std::function<void(float)> fadeOut = [this](float progress) { _group->Alpha = 1 - progress; };
  co_await Animate(FADING_TIME, Easing::Linear, fade);
  co_await Engine::Seconds(LIFE_TIME - 2 * FADING_TIME);
  co_await Animate(FADING_TIME, Easing::Linear, fadeOut);
  GetWorld().Destroy(Owner());
}

// --- All of them

void ToasterNotificationCenter::OnCreated() {
  Engine::SceneObject& canvas = Owner().AddChild("Toasters");
  canvas.Add<Engine::Canvas>().SetSortingLayer("Error");
  _spawningRoot = canvas.AddChild("Root");
  auto& column = _spawningRoot->Add<Engine::VerticalLayoutGroup>();
  column.ChildAlignment = Engine::TextAlignment::Bottom;
  column.Spacing = 16;
  // Pages and popups have their headings and tabs at the top; the map has buttons in the lower corners, and the camera its
  // shutter between them.
  constexpr float FOOT = 300;
  Engine::RectOf(*_spawningRoot).SetAnchors({0.17f, 0}, {0.83f, 0.9f});
  Engine::RectOf(*_spawningRoot).SetOffsetMin({0, FOOT});
  Engine::RectOf(*_spawningRoot).SetOffsetMax({0, 0});
  _listeners.Add(EventDelegate::ShowErrorToaster,
                 [this](const std::string& textKey) { Post(textKey, ToasterLevel::Error); });
}

void ToasterNotificationCenter::Post(const std::string& locId, ToasterLevel level) {
  PostLocalizedText(Localize(locId), level);
}

// Who taps several times reads it once.
void ToasterNotificationCenter::PostLocalizedText(const std::string& clearText, ToasterLevel level) {
  for (Engine::SceneObject* const shown : _spawningRoot->Children())
    if (shown->GetBelow<Engine::Text>()->GetText() == clearText) GetWorld().Destroy(*shown);
  Engine::Instantiate(_toasterTemplate, _spawningRoot.Get()).SpawnLocalizedToaster(clearText, level);
}

void ToasterNotificationCenter::QueuePosts(std::vector<std::string> locIds, ToasterLevel level) {
  Start(PostAll(std::move(locIds), level));
}

Engine::Routine ToasterNotificationCenter::PostAll(std::vector<std::string> locIds, ToasterLevel level) {
  for (size_t i = 0; i < locIds.size(); i++) {
    if (i > 0) co_await Engine::Seconds(SECONDS_BETWEEN_TOASTER_IN_QUEUE);
    Post(locIds[i], level);
  }
}

}  // namespace Zal
