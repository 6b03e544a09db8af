// A generated ability description: a small tree of blocks, each with a title and lines. Screens lay it out line
// by line, or take it as one rich text.
#pragma once
#include <optional>

#include "data/records/record.h"

namespace Zal {

struct IAbilityDescriptionElement : Engine::Object {
  virtual std::string ToSingleTextBlock() const = 0;
};

struct DescriptionBlockElement : IAbilityDescriptionElement {
  // Each type has its own look in the description's layout.
  enum class LineTypeEnum { Context, FirstAbilityCondition, SecondAbilityCondition, Header, Content };

  struct Line {
    std::string Text;  // what players read
    ImageLink Sprite;  // may be empty
    LineTypeEnum LineType = LineTypeEnum::Content;
  };

  std::optional<Line> Title;
  std::vector<Line> Content;

  DescriptionBlockElement() = default;
  DescriptionBlockElement(std::string title, ImageLink sprite, LineTypeEnum lineType)
      : Title(Line{std::move(title), std::move(sprite), lineType}) {}

  void AddContentElement(std::string textElement, ImageLink sprite) {
    Content.push_back({std::move(textElement), std::move(sprite), LineTypeEnum::Content});
  }
  std::string ToSingleTextBlock() const override;
};

// Its elements are blocks, or nested descriptions: the two halves of an ability that has them.
struct AbilityDescriptionModel : IAbilityDescriptionElement {
  std::vector<Ptr<IAbilityDescriptionElement>> DescriptionModels;
  std::string ColorTag;  // the colour of all that is in it, such as "<#AAAAAA>"; empty for none

  void AddBlock(Ptr<IAbilityDescriptionElement> element) { DescriptionModels.push_back(std::move(element)); }
  // A block that is a title only.
  void AddTitle(std::string title, ImageLink sprite, DescriptionBlockElement::LineTypeEnum lineType) {
    AddBlock(New<DescriptionBlockElement>(std::move(title), std::move(sprite), lineType));
  }
  std::string ToSingleTextBlock() const override;

  // The colour takes the place of those that the text has itself. Without one, the text stays as it is.
  static std::string ApplyColorTag(const std::string& text, const std::string& colorTag);
};

}  // namespace Zal
