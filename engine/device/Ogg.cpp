/*
 * Decodes an Ogg Vorbis file from memory with vorbisfile. Opening loads the whole file into a
 * Reader, whose static functions stand in for the library's file access and work on that string.
 * Then next() hands out single samples from a decoded block, and asks for another block when it is
 * used up.
 */
#include "engine/device/Ogg.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <cstring>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"

struct Ogg::Reader {
    std::string content;
    std::size_t at = 0;
    OggVorbis_File file{};
    float** samples = nullptr;  // a row for each channel
    long first = 0, last = 0;

    ~Reader() { ov_clear(&file); }

    static std::size_t read(void* out, std::size_t size, std::size_t count, void* self) {
        auto& [content, at, file, samples, first, last] = *static_cast<Reader*>(self);
        // At the end this is 0, which tells the library that nothing is left. The subtraction
        // can't wrap, as seek keeps the position within the content.
        const std::size_t taken = std::min(size * count, content.size() - at);
        std::memcpy(out, content.data() + at, taken);
        at += taken;
        return taken / size;
    }
    static int seek(void* self, ogg_int64_t offset, int from) {
        Reader& reader = *static_cast<Reader*>(self);
        const std::size_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? reader.at : reader.content.size();
        const ogg_int64_t wanted = static_cast<ogg_int64_t>(base) + offset;
        // The end itself is allowed: the library seeks there and asks tell for the length.
        if (wanted < 0 || wanted > static_cast<ogg_int64_t>(reader.content.size())) return -1;
        reader.at = static_cast<std::size_t>(wanted);
        return 0;
    }
    static long tell(void* self) { return static_cast<long>(static_cast<Reader*>(self)->at); }
};

Ogg::Ogg() : reader_(std::make_unique<Reader>()) {}
Ogg::~Ogg() = default;

std::unique_ptr<Ogg> Ogg::open(const std::filesystem::path& file) {
    std::unique_ptr<Ogg> ogg(new Ogg);
    Reader& reader = *ogg->reader_;
    reader.content = readFile(file).value_or("");
    const ov_callbacks calls{&Reader::read, &Reader::seek, nullptr, &Reader::tell};
    if (ov_open_callbacks(&reader, &reader.file, nullptr, 0, calls) == 0) return ogg;
    fault(file.string() + ": is no Ogg file");
    return nullptr;
}

float Ogg::seconds() const { return static_cast<float>(ov_time_total(&reader_->file, -1)); }
int Ogg::rate() const { return static_cast<int>(ov_info(&reader_->file, -1)->rate); }

std::optional<vec2> Ogg::next() {
    auto& [content, at, file, samples, first, last] = *reader_;
    if (first == last) {
        constexpr int many = 4096;
        int part = 0;
        first = 0;
        // Errors are negative and are treated like the end. The samples stay in the library's own
        // memory, which its next call may reuse.
        last = std::max(0l, ov_read_float(&file, &samples, many, &part));
        if (last == 0) return std::nullopt;
    }
    // 0 for mono, so that both ears get the only channel.
    const int right = ov_info(&file, -1)->channels > 1;
    const vec2 moment{samples[0][first], samples[right][first]};
    ++first;
    return moment;
}

void Ogg::rewind() {
    ov_pcm_seek(&reader_->file, 0);
    // Otherwise next() would first hand out what is left of the old block.
    reader_->first = reader_->last = 0;
}
