/*
 * Joins a description tree into one text: lines by spaces, blocks by line breaks, and nested
 * descriptions by an empty line.
 */
#include "creatures/abilities/ability_description_model.h"

#include "core/util/rich_text_util.h"

namespace Zal {

std::string DescriptionBlockElement::ToSingleTextBlock() const {
  std::string text = Title ? Title->Text + " " : "";
  for (const Line& line : Content) {
    // Compares addresses, so a line with the same text as the first still gets its space.
    if (&line != &Content.front()) text += " ";
    text += line.Text;
  }
  return text;
}

std::string AbilityDescriptionModel::ToSingleTextBlock() const {
  std::string text;
  for (const auto& element : DescriptionModels) {
    text += element->ToSingleTextBlock();
    if (element == DescriptionModels.back()) break;
    text += element.As<AbilityDescriptionModel>() ? "\n\n" : "\n";
  }
  return ApplyColorTag(text, ColorTag);
}

std::string AbilityDescriptionModel::ApplyColorTag(const std::string& text, const std::string& colorTag) {
  // Inner colour tags go first, since their "</color>" would end the outer colour early.
  return colorTag.empty() ? text : colorTag + RichTextUtil::RemoveColorFromText(text) + "</color>";
}

}  // namespace Zal
