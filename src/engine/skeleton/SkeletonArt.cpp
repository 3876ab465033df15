#include "engine/skeleton/SkeletonArt.h"

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

// The line with which drawings surround their shapes; thinner ones are details.
constexpr std::string_view kOutlineStroke = "stroke=\"#2b1d3a\" stroke-width=\"";
constexpr float kOutlineWidth = 9;

bool HasOutline(std::string_view text) {
    for (size_t at = text.find(kOutlineStroke); at != text.npos; at = text.find(kOutlineStroke, at)) {
        at += kOutlineStroke.size();
        float width = 0;
        std::from_chars(text.data() + at, text.data() + text.size(), width);
        if (width >= kOutlineWidth) return true;
    }
    return false;
}

// The next line that begins with the word, from `from` on.
size_t FindLine(std::string_view text, std::string_view word, size_t from) {
    if (text.substr(from).starts_with(word)) return from;
    size_t at = text.find('\n' + std::string(word), from);
    return at == text.npos ? at : at + 1;
}

}  // namespace

bool SkeletonArt::Read(std::string_view svg) {
    constexpr std::string_view kGroup = "<g id=\"", kEnd = "</g>";
    size_t begin = FindLine(svg, kGroup, 0);
    mHeader = svg.substr(0, std::min(begin, svg.size()));
    while (begin != svg.npos) {
        size_t nameBegin = begin + kGroup.size(), nameEnd = svg.find('"', nameBegin);
        size_t body = svg.find('\n', begin), end = FindLine(svg, kEnd, begin);
        if (nameEnd == svg.npos || body == svg.npos || end == svg.npos || end < body) break;
        Part part;
        std::string_view name = svg.substr(nameBegin, nameEnd - nameBegin);
        size_t slotEnd = std::min(name.find_first_of(".@+"), name.size());
        part.slot = name.substr(0, slotEnd);
        part.text = svg.substr(body, end - body);
        part.outlined = HasOutline(part.text);
        for (size_t from = slotEnd; from <= name.size();) {
            size_t to = std::min(name.find('+', from), name.size());
            std::string_view ending = name.substr(from, to - from);
            size_t at = std::min(ending.find('@'), ending.size());
            part.variant = ending.substr(std::min<size_t>(1, at), at > 0 ? at - 1 : 0);
            part.skin = ending.substr(std::min(at + 1, ending.size()));
            parts.push_back(part);
            from = to + 1;
        }
        begin = FindLine(svg, kGroup, end);
    }
    return !parts.empty();
}

std::string SkeletonArt::PartText(size_t part, const Colors& colors) const {
    const std::string& text = parts[part].text;
    std::string result = mHeader + "<g>";
    size_t done = 0;
    for (size_t at = text.find('#'); at != text.npos; at = text.find('#', at + 1)) {
        for (const auto& [from, to] : colors) {
            if (from.empty() || text.compare(at, from.size(), from) != 0) continue;
            result.append(text, done, at - done).append(to);
            done = at + from.size();
            break;
        }
    }
    return result.append(text, done).append("</g>\n</svg>\n");
}

}  // namespace engine
