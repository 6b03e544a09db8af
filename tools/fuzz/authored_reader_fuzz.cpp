// Feeds the reader of authored data with any text: a record has a field of each kind. What is read must be
// written and read again as the same text.
#include <cstdlib>

#include "base/values/dictionary.h"
#include "data/framework/authored_json.h"
#include "data/framework/content.h"
#include "data/framework/type_tokens.h"
#include "engine/core/log.h"

namespace Zal {
namespace {

enum class Diet { Plants, Meat };
EnumerationNames NamesOf(Diet) {
  static constexpr auto NAMES = NumberedNames("pl", "mt");
  return NAMES;
}

struct Toy : Record {
  void Describe(Fields& fields) override { fields("w", Weight); }
  float Weight = 1;
};
struct Ball : Toy {
  void Describe(Fields& fields) override {
    fields("r", Radius);
    Toy::Describe(fields);
  }
  int16_t Radius = 0;
};
struct Animal : Record {
  void Describe(Fields& fields) override {
    fields("n", Name);
    fields("a", Age);
    fields("d", Food);
    fields("s", Speed);
    fields("c", Skin);
    fields("f", Friend);
    fields("t", Toys);
    fields("b", Best);
    fields("o", Odds);
    fields("i", Image);
    fields("k", Children);
    fields("m", Maybe);
  }
  std::string Name;
  uint64_t Age = 3;
  Diet Food = Diet::Plants;
  double Speed = 0;
  Colour Skin;
  DataLink<Animal> Friend;
  std::vector<Ptr<Toy>> Toys;
  Toy Best;
  Orvex::Dictionary<std::string, Toy> Odds;
  ImageLink Image;
  std::vector<Ptr<Animal>> Children;
  std::optional<bool> Maybe;
};

void CheckRoundTrip(const Record& record) {
  const std::string written = WriteRecord(record);
  const Ptr<Animal> again = ReadRecord<Animal>(written);
  if (!again || WriteRecord(*again) != written) std::abort();
}

}  // namespace
}  // namespace Zal

extern "C" int LLVMFuzzerInitialize(int*, char***) {
  using namespace Zal;
  static const Engine::LogSink silence([](const Engine::LogMessage&) {});
  TypeTokens& tokens = TypeTokens::Instance();
  RegisterContentTypes(tokens);
  tokens.Add<Toy>("To");
  tokens.Add<Ball>("Ba");
  tokens.Add<Animal>("An");
  return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace Zal;
  try {
    const Ptr<Animal> animal = ReadRecord<Animal>({reinterpret_cast<const char*>(data), size});
    if (animal) CheckRoundTrip(*animal);
  } catch (const Engine::FormatError&) {
  }
  return 0;
}
