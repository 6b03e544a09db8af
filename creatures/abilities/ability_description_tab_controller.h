// Lays out a generated description: a line for each title and each effect, with its icon. What makes the ability
// act stands above the rest, and the second half of an ability that has two below the first.
#pragma once
#include "creatures/abilities/ability_description_model.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"

namespace Zal {

class AbilityDescriptionLineView : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // In the colour of its part of the description, if that has one.
  void Show(const DescriptionBlockElement::Line& line, const std::string& colorTag);
  const std::string& Shown() const { return _text->GetText(); }

 private:
  Engine::Ref<PreviewImageLoader> _icon;
  Engine::Ref<Engine::Text> _text;
};

class AbilityDescriptionTabController : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void SetModel(const AbilityDescriptionModel& model);

 private:
  Engine::Ref<Engine::SceneObject> _lineRoot;
  Rows<AbilityDescriptionLineView> _lines{_lineRoot};
};

}  // namespace Zal
