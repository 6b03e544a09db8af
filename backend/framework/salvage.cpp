#include "backend/framework/salvage.h"

#include <array>
#include <cstdint>
#include <optional>
#include <set>

#include "engine/core/error.h"

// The file is a row of pages of one size. Those of a table with a key of its own hold its rows, also the inner ones of its
// tree: a kind byte, the number of rows, and where in the page each lies. A row that is too long for its page goes on in a
// chain of others.
namespace Backend {

namespace {

constexpr uint8_t INNER_PAGE = 0x02, LEAF_PAGE = 0x0A;
constexpr size_t USUAL_PAGE_SIZE = 4096, COLUMNS = 3;

class Broken : public Engine::Error {
  using Error::Error;
};

// Reads forward; throws Broken at the end.
class Bytes {
 public:
  explicit Bytes(std::string_view bytes) : _rest(bytes) {}

  std::string_view Take(size_t count) {
    if (count > _rest.size()) throw Broken("It ends too early.");
    const std::string_view taken = _rest.substr(0, count);
    _rest.remove_prefix(count);
    return taken;
  }
  uint64_t Number(size_t size) {
    uint64_t number = 0;
    for (const char byte : Take(size)) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
  }
  // Seven bits to a byte, of which the last has no mark; eight in a ninth one.
  uint64_t ShortNumber() {
    uint64_t number = 0;
    for (int i = 0; i < 8; i++) {
      const uint64_t byte = Number(1);
      number = number << 7 | (byte & 0x7F);
      if (byte < 0x80) return number;
    }
    return number << 8 | Number(1);
  }
  size_t Left() const { return _rest.size(); }

 private:
  std::string_view _rest;
};

class Pages {
 public:
  explicit Pages(std::string_view file) : _file(file) {
    // The size stands in the first page, which may be the damaged one.
    if (file.size() < 18) return;
    const size_t size = Bytes(file.substr(16)).Number(2);
    if (size >= 512 && (size & (size - 1)) == 0 && file.size() % size == 0) _size = size;
  }

  size_t Count() const { return _file.size() / _size; }
  // They count from 1.
  std::string_view At(size_t number) const {
    if (number < 1 || number > Count()) throw Broken("It goes on in a page that isn't there.");
    return _file.substr((number - 1) * _size, _size);
  }
  // The bytes of a row that begins here.
  std::string ReadRow(Bytes page) const {
    const uint64_t length = page.ShortNumber();
    if (length > _file.size()) throw Broken("It is too long.");
    std::string row(page.Take(SizeInPage(length)));
    if (row.size() == length) return row;
    for (size_t next = page.Number(4); row.size() < length;) {
      Bytes more(At(next));
      next = more.Number(4);
      row += more.Take(std::min<size_t>(more.Left(), length - row.size()));
    }
    return row;
  }

 private:
  size_t SizeInPage(uint64_t length) const {
    const size_t most = (_size - 12) * 64 / 255 - 23, least = (_size - 12) * 32 / 255 - 23;
    if (length <= most) return length;
    const size_t size = least + (length - least) % (_size - 4);
    return size <= most ? size : least;
  }

  const std::string_view _file;
  size_t _size = USUAL_PAGE_SIZE;
};

// The lengths of the columns, and then the columns.
SavedState Parse(const std::string& row) {
  Bytes lengths(row);
  const uint64_t size = lengths.ShortNumber();
  Bytes columns(row);
  columns.Take(size);
  std::array<std::string, COLUMNS> values;
  for (std::string& value : values) {
    const uint64_t type = lengths.ShortNumber();
    if (type < 12 || type % 2 != 0) throw Broken("It holds something else than bytes.");
    value = columns.Take((type - 12) / 2);
  }
  return {values[0], values[1], values[2]};
}

void ReadPage(const Pages& pages, size_t number, Salvage& salvage) {
  const std::string_view page = pages.At(number);
  const auto kind = static_cast<uint8_t>(page[0]);
  if (kind != INNER_PAGE && kind != LEAF_PAGE) return;
  const bool isInner = kind == INNER_PAGE;
  const size_t count = Bytes(page.substr(3)).Number(2);
  Bytes places(page.substr(isInner ? 12 : 8));
  size_t broken = 0;
  for (size_t i = 0; i < count && places.Left() >= 2; i++) {
    try {
      Bytes row(page);
      row.Take(places.Number(2) + (isInner ? 4 : 0));
      salvage.Found.push_back(Parse(pages.ReadRow(row)));
    } catch (const Broken&) {
      broken++;
    }
  }
  if (broken > 0)
    salvage.Lost.push_back(std::to_string(broken) + " of " + std::to_string(count) + " entries of page " +
                           std::to_string(number));
}

}  // namespace

Salvage SalvageStates(std::string_view database) {
  const Pages pages(database);
  Salvage salvage;
  // The first one describes the table.
  for (size_t number = 2; number <= pages.Count(); number++) ReadPage(pages, number, salvage);
  return salvage;
}

}  // namespace Backend
