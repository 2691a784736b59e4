/*
 * Reads and writes zip archives with libzip. The reader opens a file or bytes in memory, lists the
 * entries at once and unpacks one by its index in that list. The writer collects entries and puts
 * the archive on disk only in Finish; without that, the destructor throws the work away. Failures
 * of the library are told by false or none, with the reason in m_error.
 */
#include "engine/data/Zip.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>

#include <zip.h>

namespace engine {

namespace {

constexpr uint64_t largestEntry = uint64_t{1} << 31;
constexpr int compressionLevel = 6;

// Takes over the error: the text is copied before the error that owns it is freed, and the caller
// must not use the error again.
std::string TextOf(zip_error_t* error) {
    std::string text = zip_error_strerror(error);
    zip_error_fini(error);
    return text;
}

std::string TextOf(int code) {
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    return TextOf(&error);
}

} // namespace

ZipReader::~ZipReader() {
    if (m_archive)
        zip_discard(m_archive);
}

bool ZipReader::OpenFile(const std::string& path, const std::string& password) {
    int code = 0;
    m_archive = zip_open(path.c_str(), ZIP_RDONLY, &code);
    if (!m_archive)
        m_error = TextOf(code);
    return m_archive && TakeEntries(password);
}

bool ZipReader::OpenBytes(std::vector<uint8_t> archive, const std::string& password) {
    // The source points to these bytes without copying or freeing them, so they have to stay
    // unchanged in the member as long as the archive is open.
    m_bytes = std::move(archive);
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(m_bytes.data(), m_bytes.size(), 0, &error);
    m_archive = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!m_archive) {
        // A failed open leaves the source with the caller, while an opened archive owns it.
        zip_source_free(source);
        m_error = TextOf(&error);
    }
    return m_archive && TakeEntries(password);
}

bool ZipReader::TakeEntries(const std::string& password) {
    if (!password.empty())
        zip_set_default_password(m_archive, password.c_str());
    // Stored in archive order without gaps, because Read uses the position in m_entries as the
    // library's index.
    for (zip_int64_t i = 0; i < zip_get_num_entries(m_archive, 0); ++i) {
        zip_stat_t stat;
        if (zip_stat_index(m_archive, static_cast<zip_uint64_t>(i), 0, &stat) != 0) {
            m_error = zip_strerror(m_archive);
            return false;
        }
        m_entries.push_back({stat.name ? stat.name : "", stat.valid & ZIP_STAT_SIZE ? stat.size : 0});
    }
    return true;
}

std::optional<std::vector<uint8_t>> ZipReader::Read(size_t entry) {
    uint64_t size = m_entries.at(entry).size;
    if (size > largestEntry) {
        m_error = "the entry is too large";
        return std::nullopt;
    }
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(m_archive, entry, 0), zip_fclose);
    if (!file) {
        m_error = zip_strerror(m_archive);
        return std::nullopt;
    }
    // Room grows with what is there, never with what the archive claims. The last read, at the end, checks the sum.
    std::vector<uint8_t> content;
    for (;;) {
        size_t had = content.size();
        // For an entry of 100 bytes the first round asks for 101 and gets 100, the second asks for
        // 1 and gets 0, the end. If the extra byte is filled, the entry is longer than it claims.
        content.resize(had + std::min<size_t>(std::max<size_t>(had, 64 * 1024), size - had + 1));
        zip_int64_t read = zip_fread(file.get(), content.data() + had, content.size() - had);
        content.resize(had + static_cast<size_t>(std::max<zip_int64_t>(read, 0)));
        if (read < 0 || content.size() > size) {
            m_error = read < 0 ? zip_file_strerror(file.get()) : "the entry is longer than it says";
            return std::nullopt;
        }
        if (read == 0)
            return content;
    }
}

ZipWriter::ZipWriter(const std::string& path, std::string password) : m_password(std::move(password)) {
    int code = 0;
    m_archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
    if (!m_archive)
        m_error = TextOf(code);
}

ZipWriter::~ZipWriter() {
    if (m_archive)
        zip_discard(m_archive);
}

bool ZipWriter::Check(bool done) {
    if (!done && m_archive)
        m_error = zip_strerror(m_archive);
    return done;
}

bool ZipWriter::Add(const std::string& name, std::span<const uint8_t> content) {
    if (!m_archive)
        return false;
    // The library reads it in Finish and frees it then; of an empty file it takes no memory.
    void* copy = content.empty() ? nullptr : std::malloc(content.size());
    if (copy)
        std::memcpy(copy, content.data(), content.size());
    zip_source_t* source = zip_source_buffer(m_archive, copy, content.size(), 1);
    // Fails for a name that is already in the archive, as no flag for overwriting is given. Only a
    // successful add hands the source over to the archive.
    zip_int64_t index = source ? zip_file_add(m_archive, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (index < 0) {
        Check(false);
        zip_source_free(source);
        return false;
    }
    auto entry = static_cast<zip_uint64_t>(index);
    return Check(
        zip_set_file_compression(m_archive, entry, ZIP_CM_DEFLATE, compressionLevel) == 0 &&
        (m_password.empty() || zip_file_set_encryption(m_archive, entry, ZIP_EM_AES_256, m_password.c_str()) == 0));
}

bool ZipWriter::AddFolder(const std::string& name) {
    return m_archive && Check(zip_dir_add(m_archive, name.c_str(), ZIP_FL_ENC_UTF_8) >= 0);
}

bool ZipWriter::Finish() {
    if (!m_archive || !Check(zip_close(m_archive) == 0))
        return false;
    // A successful close has freed the archive, so the destructor must not discard it, and a later
    // Add returns false. After a failed close it is still there for Check and the destructor.
    m_archive = nullptr;
    return true;
}

} // namespace engine
