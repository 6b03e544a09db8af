// What a place of a trial isle asks for, as a picture: a goal, a rule for the team, or a piece of advice. It explains
// itself when it is tapped or held; a line has the words beside it.
//
//   _rules.Show(rules, [](IsleSign& sign, const auto& rule) { sign.Show(IsleSign::Of(rule)); });   // Rows<IsleSign>
#pragma once
#include "data/records/map/isle_objective.h"
#include "engine/interface/text.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class IConstraint;

class IsleSign : public Engine::Component {
 public:
  static constexpr float SIDE = 84, LINE = 800;

  struct Meaning {
    std::optional<AssetIdentifier> Picture;  // a flag without one
    std::string Text;
    std::function<void()> TellOthers = nullptr;  // that it is explained
  };
  static Meaning Of(const Ptr<IOTSpecialObjectiveData>& goal);
  static Meaning Of(const Ptr<IConstraint>& rule);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Meaning& meaning);
  void ShowLine(const Meaning& meaning);

 private:
  void OnEnabled() override;
  void Show(const Meaning& meaning, float width);

  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<HoldEventTrigger> _touch;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _words;
  Meaning _meaning;
};

}  // namespace Zal
