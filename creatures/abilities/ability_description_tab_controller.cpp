#include "creatures/abilities/ability_description_tab_controller.h"

#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::RectOf;
using LineType = DescriptionBlockElement::LineTypeEnum;

namespace {

// How each type of line looks, by its number.
struct LineStyle {
  int32_t Indent, SpaceAbove;
  float IconSide, FontSize;
  bool IsBold;
};
constexpr LineStyle STYLES[] = {
    {0, 0, 52, 34, true},   // Context
    {0, 0, 0, 34, true},    // FirstAbilityCondition
    {0, 20, 0, 34, true},   // SecondAbilityCondition
    {0, 8, 40, 32, true},   // Header
    {48, 0, 40, 32, false}  // Content
};
constexpr float WIDTH = 840;

}  // namespace

// --- A line

void AbilityDescriptionLineView::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_text", _text);
}

void AbilityDescriptionLineView::ArrangeTemplate() {
  auto& row = Owner().Add<Engine::HorizontalLayoutGroup>();
  row.ChildAlignment = Engine::TextAlignment::Left;
  row.Spacing = 14;
  row.ControlsChildWidth = row.ControlsChildHeight = true;
  LeaveToGroup(Owner());
  LeaveToGroup(_icon->Owner());
  LeaveToGroup(_text->Owner());
  _icon->Owner().Add<Engine::LayoutElement>();
  _text->Owner().Add<Engine::LayoutElement>().FlexibleWidth = 1;
}

void AbilityDescriptionLineView::Show(const DescriptionBlockElement::Line& line,
                                      const std::string& colorTag) {
  const LineStyle& style = STYLES[static_cast<size_t>(line.LineType)];
  FindSibling<Engine::HorizontalLayoutGroup>()->Padding = {style.Indent, 0, style.SpaceAbove, 0};
  _text->Alignment = Engine::TextAlignment::Left;
  _text->FontSize = style.FontSize;
  _text->IsBold = style.IsBold;
  _text->SetText(AbilityDescriptionModel::ApplyColorTag(line.Text, colorTag));

  const auto icon = line.Sprite.GetNoWarning();
  _icon->Owner().SetActive(icon && style.IconSide > 0);
  _icon->FindSibling<Engine::LayoutElement>()->Fix({style.IconSide, style.IconSide});
  if (icon) _icon->LoadImageFromBundle(*icon);
}

// --- The description

namespace {

struct ColouredLine {
  const DescriptionBlockElement::Line* Line;
  const std::string& ColorTag;
};

void AddLines(const AbilityDescriptionModel& model, std::vector<ColouredLine>& lines) {
  for (const auto& element : model.DescriptionModels) {
    if (const auto half = element.As<AbilityDescriptionModel>()) AddLines(*half, lines);
    const auto block = element.As<DescriptionBlockElement>();
    if (!block) continue;
    if (block->Title) lines.push_back({&*block->Title, model.ColorTag});
    for (const auto& line : block->Content) lines.push_back({&line, model.ColorTag});
  }
}

}  // namespace

void AbilityDescriptionTabController::Describe(Fields& fields) { fields("_lineRoot", _lineRoot); }

void AbilityDescriptionTabController::ArrangeTemplate() {
  auto& column = _lineRoot->Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 6;
  column.ControlsChildWidth = column.ControlsChildHeight = column.ExpandsChildWidth = true;
  auto& size = _lineRoot->Add<Engine::LayoutElement>();
  size.MinWidth = size.PreferredWidth = WIDTH;
}

void AbilityDescriptionTabController::SetModel(const AbilityDescriptionModel& model) {
  std::vector<ColouredLine> lines;
  AddLines(model, lines);
  _lines.Show(lines, [](AbilityDescriptionLineView& row, const ColouredLine& line) {
    row.Show(*line.Line, line.ColorTag);
  });
}

}  // namespace Zal
