#include "ui/widgets/toaster.h"

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/layout_group.h"
#include "events/shell_events.h"

namespace Zal {

namespace {

constexpr float LIFE_TIME = 3, FADING_TIME = 0.25f, SECONDS_BETWEEN_TOASTER_IN_QUEUE = 0.25f;

constexpr Engine::Colour BACKGROUND{0.04f, 0.09f, 0.16f, 1}, ERROR_BACKGROUND{0.6f, 0.12f, 0.12f, 1};

}  // namespace

// --- One message

void ToasterNotification::Describe(Engine::Fields& fields) {
  fields("_image", _image, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_text", _text);
}

void ToasterNotification::ArrangeTemplate() { _group->BlocksRaycasts = false; }

void ToasterNotification::SpawnLocalizedToaster(const std::string& localizedText, ToasterLevel level) {
  _text->SetText(localizedText);
  _image->Colour = level == ToasterLevel::Error ? ERROR_BACKGROUND : BACKGROUND;
  Start(ShowAndGo());
}

Engine::Routine ToasterNotification::ShowAndGo() {
  const std::function<void(float)> fade = [this](float alpha) { _group->Alpha = alpha; };
  const std::function<void(float)> fadeOut = [this](float progress) { _group->Alpha = 1 - progress; };
  Engine::Routine appearing = Animate(FADING_TIME, Easing::Linear, fade);
  co_await std::move(appearing);
  co_await Engine::Seconds(LIFE_TIME - 2 * FADING_TIME);
  Engine::Routine disappearing = Animate(FADING_TIME, Easing::Linear, fadeOut);
  co_await std::move(disappearing);
  GetWorld().Destroy(Owner());
}

// --- All of them

void ToasterNotificationCenter::OnCreated() {
  Engine::SceneObject& canvas = Owner().AddChild("Toasters");
  canvas.Add<Engine::Canvas>().SetSortingLayer("Error");
  _spawningRoot = canvas.AddChild("Root");
  auto& column = _spawningRoot->Add<Engine::VerticalLayoutGroup>();
  column.ChildAlignment = Engine::TextAlignment::Top;
  column.Spacing = 16;
  // Above the titles of popups.
  Engine::RectOf(*_spawningRoot).SetAnchors({0.05f, 0}, {0.95f, 0.94f});
  Engine::RectOf(*_spawningRoot).SetSizeDelta({0, 0});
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
