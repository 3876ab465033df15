#include "balance/SideBySide.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <ostream>
#include <thread>

#include "engine/jobs/Jobs.h"

static int MostWorkers() {
    const char* jobs = std::getenv("JOBS");
    return std::max(jobs ? std::atoi(jobs) : int(std::thread::hardware_concurrency()), 1);
}

[[noreturn]] static void WorkAndExit(const std::function<std::string()>& job, std::FILE* result) {
    engine::Jobs::SetThreads(1);  // The other cores have workers of their own.
    std::string text = job();
    _exit(std::fputs(text.c_str(), result) < 0 || std::fflush(result) != 0);
}

bool RunSideBySide(const std::vector<std::function<std::string()>>& jobs, std::ostream& out) {
    bool allEnded = true;
    int running = 0;
    auto waitUntilAtMost = [&](int workers) {
        for (int status = 0; running > workers; --running) allEnded &= wait(&status) > 0 && status == 0;
    };
    // Files rather than pipes, which would fill up while nobody reads them.
    std::vector<std::unique_ptr<std::FILE, int (*)(std::FILE*)>> results;
    for (const auto& job : jobs) {
        waitUntilAtMost(MostWorkers() - 1);
        std::FILE* result = results.emplace_back(std::tmpfile(), &std::fclose).get();
        pid_t worker = result ? fork() : -1;
        if (worker == 0) WorkAndExit(job, result);
        running += worker > 0;
        allEnded &= worker > 0;
    }
    waitUntilAtMost(0);
    for (const auto& result : results) {
        if (!result) continue;
        std::rewind(result.get());
        for (int letter; (letter = std::fgetc(result.get())) != EOF;) out.put(char(letter));
    }
    return allEnded;
}
