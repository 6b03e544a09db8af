// What the viewer shows of its checks: a light each for the creature and its surroundings, and a list of what was found in
// the creature. They go on recording while they are hidden.
#pragma once
#include "devtools/viewer/viewer_events.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/recycling_list.h"
#include "engine/interface/text.h"

namespace Zal {

// Each light keeps the worst that it has heard since something else was picked.
class AlertIndicator : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  struct Light {
    Engine::Ref<Engine::Image> Image;
    ValidationLevel Level = ValidationLevel::None;
    void Show(ValidationLevel level);
  };
  void OnCreated() override;

  Light _creature, _scene;
};

class LogLine : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  Engine::Ref<Engine::Button> Button;
  Engine::Ref<Engine::Text> ValidationLabel, MessageLabel, TypeLabel;
};

// A line for each check of a single creature; of all creatures, a line for each, with the worst that was found. A tap on a line
// has the part of the model swell that it is about.
class LogViewer : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override { fields("_list", _list); }
  void ArrangeTemplate() override;

  struct Line {
    std::string About, Message, Type;
    Engine::Colour AboutColour, Colour;
    Engine::Ref<Engine::SceneObject> Part;
  };
  const std::vector<Line>& Lines() const { return _lines; }
  int32_t GetItemCount() override { return static_cast<int32_t>(_lines.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  void OnCreated() override;
  void Clear();
  // Further down than usual, by so much.
  void Grow(float more);
  void OnValidateCreature(const ValidationReport& report);
  void OnValidateCreatureDone();
  void Add(Line line, float scrollTo);
  void ShowPart(int32_t index);

  Engine::Ref<Engine::RecyclingList> _list;
  std::vector<Line> _lines;
  float _grown = 0;
  std::optional<ValidationReport> _pending;  // the worst of the present creature
};

}  // namespace Zal
