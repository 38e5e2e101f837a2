// Reads the file of a group's part, whose first bytes are stored scrambled.
#pragma once

#include <array>
#include <filesystem>
#include <fstream>
#include <istream>

class ABStream : public std::istream {
public:
    // Has failed when there is no such file.
    explicit ABStream(const std::filesystem::path& filePath);

private:
    class Buffer : public std::streambuf {
    public:
        bool Open(const std::filesystem::path& path) { return file.open(path, std::ios::in | std::ios::binary); }

    protected:
        int_type underflow() override;
        pos_type seekoff(off_type by, std::ios::seekdir from, std::ios::openmode mode) override;
        pos_type seekpos(pos_type to, std::ios::openmode mode) override { return seekoff(to, std::ios::beg, mode); }

    private:
        std::filebuf file;
        std::array<char, 16384> block;
    };
    Buffer buffer;
};
