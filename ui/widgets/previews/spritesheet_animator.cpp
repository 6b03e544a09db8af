#include "ui/widgets/previews/spritesheet_animator.h"

#include <algorithm>

#include "core/singleton/singleton.h"
#include "engine/core/listeners.h"
#include "events/shell_events.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using SpritesheetParams = SpritesheetAnimator::SpritesheetParams;

void SpritesheetParams::Describe(Engine::Fields& fields) {
  fields("Texture", Texture);
  fields("Rows", Rows);
  fields("Columns", Columns);
  fields("RowHeight", RowHeight);
  fields("ColumnWidth", ColumnWidth);
  fields("FrameCount", FrameCount);
  fields("TimeScale", TimeScale);
  fields("NumberOfPlayingLoops", NumberOfPlayingLoops);
}

bool SpritesheetParams::IsSameAnimation(const SpritesheetParams& other) const {
  const auto key = [](const SpritesheetParams& sheet) {
    return std::tuple(sheet.Texture.Get(), sheet.Rows, sheet.Columns, sheet.RowHeight, sheet.ColumnWidth,
                      sheet.FrameCount, sheet.TimeScale);
  };
  return key(*this) == key(other);
}

Engine::Rectangle SpritesheetParams::Cell(int32_t index) const {
  const int32_t columns = std::max(Columns, 1);
  return {float(ColumnWidth * (index % columns)), float(RowHeight * (Rows - 1 - index / columns)),
          float(ColumnWidth), float(RowHeight)};
}

namespace {

class SpritesheetExecution {
 public:
  explicit SpritesheetExecution(const SpritesheetParams& parameters)
      : Parameters(parameters), _loopsLeft(parameters.NumberOfPlayingLoops) {
    for (int32_t i = 0; i < parameters.FrameCount; i++) {
      const std::string name = parameters.Texture->Name + "[" + std::to_string(i) + "]";
      _frames.push_back(Engine::New<Engine::Sprite>(name, parameters.Texture, parameters.Cell(i)));
    }
  }

  void Run() {
    if (_frames.empty()) return;
    if (_position < float(_frames.size())) {
      for (const Engine::Ref<Engine::Image>& image : Images) {
        if (image) image->Sprite = _frames[size_t(_position)];
      }
    }
    _position += Parameters.TimeScale;
    if (_loopsLeft < 1) return EventDelegate::FireSpriteAnimationLoopIsDone();
    if (_position < float(_frames.size())) return;
    _position = 0;
    _loopsLeft--;
  }

  const SpritesheetParams Parameters;
  std::vector<Engine::Ref<Engine::Image>> Images;

 private:
  std::vector<Engine::Ptr<Engine::Sprite>> _frames;
  float _position = 0;
  int32_t _loopsLeft;
};

// Those that an active animator shows.
class RunningSpritesheets : public Singleton<RunningSpritesheets> {
 public:
  void Show(const SpritesheetParams& parameters, const Engine::Ref<Engine::Image>& image) {
    if (_running.empty()) _listeners.Add(UIManager::Instance().UiUpdateEvent, [this] { Run(); });
    auto sheet = std::ranges::find_if(
        _running, [&](const auto& running) { return running->Parameters.IsSameAnimation(parameters); });
    if (sheet == _running.end())
      sheet = _running.insert(sheet, std::make_shared<SpritesheetExecution>(parameters));
    (*sheet)->Images.push_back(image);
  }
  void Hide(const Engine::Ref<Engine::Image>& image) {
    for (const auto& sheet : _running) std::erase(sheet->Images, image);
    std::erase_if(_running, [](const auto& sheet) { return sheet->Images.empty(); });
    if (_running.empty()) _listeners.Clear();
  }

 private:
  // Who hears that one is done may show or hide others.
  void Run() {
    const auto running = _running;
    for (const auto& sheet : running) sheet->Run();
  }

  std::vector<std::shared_ptr<SpritesheetExecution>> _running;
  Engine::Listeners _listeners;
};

}  // namespace

void SpritesheetAnimator::Describe(Engine::Fields& fields) {
  fields("_image", _image, Engine::OnSameObject{});
  fields("Parameters", Parameters);
}

void SpritesheetAnimator::OnEnabled() {
  if (Parameters.Texture) RunningSpritesheets::Instance().Show(Parameters, _image);
}

void SpritesheetAnimator::OnDisabled() {
  if (RunningSpritesheets::IsValid()) RunningSpritesheets::Instance().Hide(_image);
}

}  // namespace Zal
